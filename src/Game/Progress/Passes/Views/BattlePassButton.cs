using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A reward of a pass. While it can't be taken, it says its name.</summary>
public sealed class BattlePassButton : BaseButton
{
    private const float GrandPrizeSize = 132;
    private const float GrandPrizeHeight = 168;

    private RewardData _reward;
    private RewardCell _cell;
    private RewardManager _rewardManager;
    private SoldierManager _heroes;
    private SignalBus _signalBus;

    public RewardState State
    {
        get;
        set
        {
            _cell.State = field = value;
            _cell.Amount.Object.Active = value != RewardState.Claimed; // rewards grow with the player's way, but not those he has
        }
    }

    /// <inheritdoc cref="RewardCell.EnableVfx"/>
    public bool EnableVfx { set => _cell.EnableVfx = value; }

    /// <param name="onChosen">The player wants it: he can take it, or has no ticket for it yet.</param>
    public static BattlePassButton Template(RewardData reward, float size, Action onChosen) => Ui.View<BattlePassButton>(button =>
    {
        button._reward = reward;
        button.Clicked += () => button.Answer(onChosen);
        return Ui.Row(0, button._cell = Ui.RewardCell(size));
    });

    /// <summary>The same on a golden stage, for what a player should see from afar.</summary>
    /// <inheritdoc cref="Template"/>
    public static BattlePassButton GrandPrizeTemplate(RewardData reward, float width, Action onChosen) => Ui.View<BattlePassButton>(button =>
    {
        button._reward = reward;
        button.Clicked += () => button.Answer(onChosen);
        return Ui.Area(
            Ui.Image(Rarity.Legendary.Card()).Fill(),
            Ui.Area(Ui.Rays(width * 1.6f, Color.White.WithAlpha(0.7f))).Fill(12).Also(new Clip { Corner = 20 }),
            Ui.Area(button._cell = Ui.RewardCell(GrandPrizeSize)).Size(GrandPrizeSize).CentreAt(width / 2, GrandPrizeHeight / 2)
                .Also(new UIBreathEffect { Amount = 0.05f })).Size(width, GrandPrizeHeight);
    });

    public void Construct(RewardManager rewardManager, SoldierManager heroes, SignalBus signalBus) =>
        (_rewardManager, _heroes, _signalBus) = (rewardManager, heroes, signalBus);

    protected override void OnCreated()
    {
        _rewardManager.Show(_cell, _reward);
        if (_reward is { type: RewardType.Cards, cards: { cardType: PlaceableType.Plant, soldierType: var hero } } && !_heroes.IsUnlocked(hero))
            AnnounceHero(LocalizationService.Get(_heroes.GetInfo(hero).title));
    }

    // His first cards bring the hero himself.
    private void AnnounceHero(string name)
    {
        var size = _cell.Rect.Width;
        _cell.Amount.Text = "";
        _cell.Object.With(
            Ui.Image("icons/league/gold-crown").Size(size * 0.4f).At(left: size * -0.1f, top: size * -0.16f),
            Ui.Label(LocalizationService.Get(get_instantly, name), new TextStyle { Size = 22, SmallestSize = 14, Wrap = true })
                .Height(48).At(left: 2, right: 2, bottom: 6));
    }

    private void Answer(Action onChosen)
    {
        if (State is RewardState.Ready or RewardState.Locked)
            onChosen();
        else if (State == RewardState.ToCome)
        {
            _signalBus.Fire(new ShowMiniInfoPopupSignal(
                $"{_rewardManager.GetTitle(_reward)} {RewardManager.GetAmountText(_reward)}", LocalizationService.Get(not_ready_yet), this.ScreenPoint));
        }
    }
}
