using Sproutmere.LuckyDefense;
using static TobHelper.LocalizationKey;
using UpgradeManager = Sproutmere.LuckyDefense.UpgradeManager;
using UpgradeType = Sproutmere.LuckyDefense.UpgradeType;

namespace TobTutorial;

/// <summary>
/// The first battle of Lucky Defense: luck with a summon, an upgrade, and a wheel that surely wins. The player gets what both cost, and may
/// keep it. The first merge is a lesson of its own, because luck may bring three equal heroes together much later. Then there is a hero
/// whose place matters, and the last lesson moves him.
/// </summary>
public static class LuckyDefenseLesson
{
    private const float OverButtons = 0.32f;
    private const float OverSlots = 0.8f; // the count of the enemies stays in sight
    private const float SecondsOfSummon = 1.5f; // and to see who has come
    private const float SecondsOfSpin = 3.4f; // and to see who has come

    public static SceneObject[] Templates() =>
    [
        FirstBattle(),
        new LuckyDefenseTutorialChain("LuckyDefenseMerge", new DefenseMergeTutorialStep { Text = defense_merge_tutorial }) { BubbleHeight = OverSlots }.Put(),
        new LuckyDefenseTutorialChain("LuckyDefenseMove", new DefenseMoveTutorialStep { Text = defense_move_tutorial }) { BubbleHeight = OverSlots }.Put(),
    ];

    private static SceneObject FirstBattle() => new LuckyDefenseTutorialChain("LuckyDefense",
        new TutorialStep { Text = defense_welcome_tutorial, Delay = 0.6f, BubbleHeight = 0.5f, TapToContinue = true, CustomBehaviours = [new PauseBehaviour()] },
        Press(panel => panel.Summon, defense_summon_tutorial),
        Press(panel => panel.Summon, delay: SecondsOfSummon),
        Press(panel => panel.Upgrades, defense_upgrade_tutorial, SecondsOfSummon, new LuckyDefenseCurrencyGrantBehaviour(CurrencyGrantType.CommonRareUpgradeCost)),
        PointIn<UpgradePopup>(popup => popup.Object.Find<UpgradeView>().Button),
        Close<UpgradePopup>(),
        new MenuButtonTutorialStep(scene => scene.Find<LuckyDefensePanel>().Roulette)
        {
            Text = defense_roulette_tutorial, Delay = 0.4f, Waits = true, IsNeedless = IsWheelLocked,
            CustomBehaviours = [new PauseBehaviour(), new LuckyDefenseCurrencyGrantBehaviour(CurrencyGrantType.RareRouletteCost)],
        },
        PointIn<RoulettePopup>(popup => popup.Object.Find<RouletteView>().Button, new GuaranteedRouletteBehaviour(Rarity.Rare)),
        Close<RoulettePopup>(delay: SecondsOfSpin)) { BubbleHeight = OverButtons }.Put();

    // Nobody could come out of it.
    private static bool IsWheelLocked(Scene scene) => !scene.Services.Find<HeroPool>().HasHero(Rarity.Rare);

    private static MenuButtonTutorialStep Press(
        Func<LuckyDefensePanel, SceneObject> button, LocalizationKey? text = null, float delay = 0.4f, params TutorialCustomBehaviour[] behaviours) =>
        new(scene => button(scene.Find<LuckyDefensePanel>())) { Text = text, Delay = delay, Waits = true, CustomBehaviours = [new PauseBehaviour(), .. behaviours] };

    private static OfferTutorialStep<T> PointIn<T>(Func<T, BaseButton> button, params TutorialCustomBehaviour[] behaviours) where T : IPopup, IOnDemand =>
        new(button) { Delay = 0.4f, CustomBehaviours = [new PauseBehaviour(), .. behaviours] };

    private static MenuButtonTutorialStep Close<T>(float delay = 0.4f) where T : IPopup, IOnDemand =>
        new(scene => scene.Popup<T>().CloseButton) { Delay = delay, IsNeedless = scene => !scene.Popup<T>().Shown, CustomBehaviours = [new PauseBehaviour()] };
}

public sealed class LuckyDefenseTutorialChain(string id, params TutorialStep[] steps) : TutorialChain(id, steps)
{
    private LevelManager _level;
    private IStorage _storage;

    protected override bool CanBegin => !PopupManager.Instance.HasOpenPopups;

    protected override bool IsOver => _level.IsLevelEnded;

    public void Construct(LevelManager level, IStorage storage) => (_level, _storage) = (level, storage);

    protected override void OnStarted() => StartTutorialChain();

    protected override void OnTutorialChainEnded() => _storage.SaveNow();
}

/// <summary>Points at something in an open popup that the player may buy. He can also buy something else, or close it.</summary>
public sealed class OfferTutorialStep<T>(Func<T, BaseButton> find) : TutorialStep where T : IPopup, IOnDemand
{
    private BaseButton _button;

    protected override bool IsPossible => Panel.Scene.Popup<T>().Shown;

    protected override float SecondsToHold => IsPossible ? Delay : 0;

    protected override bool IsDone => !IsPossible;

    protected override void OnStartStep()
    {
        _button = find(Panel.Scene.Popup<T>());
        _button.Clicked += CompleteStep;
        Hand.TapOn(_button);
    }

    protected override void OnEndStep() => _button.Clicked -= CompleteStep;
}

/// <summary>The enemies wait as long as the step lasts.</summary>
public sealed class PauseBehaviour : TutorialCustomBehaviour
{
    private GameManager _gameManager;

    public void Construct(GameManager gameManager) => _gameManager = gameManager;

    public override void StartCustomBehaviour(TutorialStep step) => _gameManager.PauseGame();

    public override void EndCustomBehaviour(TutorialStep step) => _gameManager.UnPauseGame();
}

/// <summary>The wheel brings a hero this time.</summary>
public sealed class GuaranteedRouletteBehaviour(Rarity rarity) : TutorialCustomBehaviour
{
    private RouletteManager _roulettes;

    public void Construct(RouletteManager roulettes) => _roulettes = roulettes;

    public override void StartCustomBehaviour(TutorialStep step) => _roulettes.GuaranteeNextRoulette(rarity);

    public override void EndCustomBehaviour(TutorialStep step) { }
}

public enum CurrencyGrantType
{
    None = 0,
    CommonRareUpgradeCost = 1,
    RareRouletteCost = 2,
}

/// <summary>Gives the player exactly what the next steps cost, once.</summary>
public sealed class LuckyDefenseCurrencyGrantBehaviour(CurrencyGrantType grant) : TutorialCustomBehaviour
{
    private CurrencyManager _currencies;
    private RouletteManager _roulettes;
    private UpgradeManager _upgrades;
    private bool _isGiven; // who closes a popup comes here again

    public void Construct(CurrencyManager currencies, RouletteManager roulettes, UpgradeManager upgrades) =>
        (_currencies, _roulettes, _upgrades) = (currencies, roulettes, upgrades);

    public override void StartCustomBehaviour(TutorialStep step)
    {
        if (_isGiven)
            return;

        _isGiven = true;
        if (grant == CurrencyGrantType.CommonRareUpgradeCost)
            Give(CurrencyType.DefenseCoin, _upgrades.GetCurrentCost(UpgradeType.Common_Rare), "LuckyDefense_Coin");
        else if (grant == CurrencyGrantType.RareRouletteCost)
            Give(CurrencyType.DefenseDiamond, _roulettes.GetData(Rarity.Rare).Cost, "LuckyDefense_Diamond");
    }

    public override void EndCustomBehaviour(TutorialStep step) { }

    private void Give(CurrencyType currency, float amount, string source) =>
        _currencies.AddForLevel(currency, amount, ResourceInfo.Source(ResourceFrom.lucky_defense, source, "Tutorial"), isSaving: false);
}

/// <summary>Merges the first three equal heroes, whenever luck has brought them together. The player is free until then.</summary>
public sealed class DefenseMergeTutorialStep : TutorialStep
{
    private SummonManager _summons;
    private SlotsController _slots;
    private bool _hasMerged;

    protected override bool IsReady => _hasMerged || Mergeable != null && !PopupManager.Instance.HasOpenPopups;
    protected override bool IsPossible => !IsDone;
    protected override bool IsDone => _hasMerged;

    private Sproutmere.LuckyDefense.Slot Mergeable => _slots.Slots.FirstOrDefault(_summons.CanMerge);

    public void Construct(SummonManager summons, SlotsController slots)
    {
        (_summons, _slots) = (summons, slots);
        summons.HeroMerged += (_, _) => _hasMerged = true;
    }

    protected override void OnStartStep()
    {
        if (Mergeable is { } slot)
            Hand.TapOn(slot.FirstHero); // wherever the player leads them
    }
}

/// <summary>Leads a merged hero to a corner. The player is free, and any other move will do too.</summary>
public sealed class DefenseMoveTutorialStep : TutorialStep
{
    private SlotsController _slots;
    private bool _hasMoved;

    protected override bool IsReady => _hasMoved || Way != null && !PopupManager.Instance.HasOpenPopups;
    protected override bool IsPossible => !IsDone;
    protected override bool IsDone => _hasMoved;

    private (Sproutmere.LuckyDefense.Slot From, Sproutmere.LuckyDefense.Slot To)? Way
    {
        get
        {
            var corner = _slots.Corners.FirstOrDefault(slot => slot.FirstHero == null);
            var hero = _slots.Slots.Except(_slots.Corners).FirstOrDefault(slot => slot is { FirstHero.Rank: > 1, IsSettled: true });
            return corner == null || hero == null ? null : (hero, corner);
        }
    }

    public void Construct(SlotsController slots)
    {
        _slots = slots;
        slots.Moved += () => _hasMoved = true;
    }

    protected override void OnStartStep()
    {
        if (Way is var (hero, corner))
            Hand.Drag(hero, corner);
    }
}
