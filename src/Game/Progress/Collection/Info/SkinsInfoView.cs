using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>The looks of a hero. A tap puts one on that the player has; the others say where they are to be had.</summary>
public sealed class SkinsInfoView : TabContentUI
{
    private const float CardScale = 1.2f;

    private Row _looks;
    private HeroSkinsManager _skins;
    private SoldierManager _soldierManager;
    private SignalBus _signalBus;
    private SoldierType _type;

    public override TabContentType TabContentType => TabContentType.Undefined;

    public static SkinsInfoView Template() => Ui.View<SkinsInfoView>(view => Ui.Area(view._looks = Ui.Row(48)).Fill(16));

    public void Construct(HeroSkinsManager skins, SoldierManager soldierManager, SignalBus signalBus) =>
        (_skins, _soldierManager, _signalBus) = (skins, soldierManager, signalBus);

    public void SetType(SoldierType type)
    {
        if (type == _type)
            return;

        _type = type;
        ShowLooks();
    }

    protected override void OnEnabled()
    {
        ShowLooks(); // one may have been won meanwhile
        _signalBus.Subscribe<HeroSkinChangedSignal>(OnSkinChanged);
    }

    protected override void OnDisabled() => _signalBus.Unsubscribe<HeroSkinChangedSignal>(OnSkinChanged);

    private void OnSkinChanged(HeroSkinChangedSignal signal)
    {
        if (signal.type == _type)
            ShowLooks();
    }

    private void ShowLooks()
    {
        _looks.Object.DestroyChildren();
        for (var i = 0; i < _skins.GetVariants(_type).Count; i++)
            _looks.With(Look(i));
    }

    private SceneObject Look(int variant)
    {
        var info = _skins.GetInfo(_type, variant);
        var (isOwned, isWorn) = (_skins.IsVariantUnlocked(_type, variant), _skins.GetVariantIndex(_type) == variant);
        var card = Ui.HeroCard();
        card.ShowOnlyHero();
        card.Rarity = _soldierManager.GetInfo(_type).rarity;
        card.Name = LocalizationService.Get(info.title);
        card.SetHero(info);

        var button = new BaseButton();
        button.Clicked += () => Choose(variant, card);
        return Ui.Column(10,
            Ui.Scaled(CardScale, card.Also(button)
                .With(isOwned && !isWorn ? null : Ui.Image(isWorn ? "icons/check" : "icons/lock").Size(80).CentreAt(224, 300))),
            isWorn ? Ui.Sentence(skin_equipped, 34).Size(320, 96)
            : isOwned ? Wear()
            : Ui.Sentence(skin_locked_info, 30).Size(320, 96));

        SceneObject Wear()
        {
            var wear = Ui.Button(skin_wear, ButtonColor.Blue);
            wear.Clicked += () => Choose(variant, card);
            return wear.Size(260, 96);
        }
    }

    private void Choose(int variant, HeroCard card)
    {
        if (_skins.TrySelectVariant(_type, variant))
            AudioManager.Instance.PlaySound(AudioType.CharacterSelect);
        else
            card.Transform.PunchRotation(5, 0.4f).Unscaled(); // it is worn already, or not there yet
    }
}
