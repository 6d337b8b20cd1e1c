using static TobHelper.LocalizationKey;

namespace Sproutmere.LuckyDefense;

/// <summary>A wheel with its chance and its price.</summary>
public sealed class RouletteView : Component
{
    private const float WheelSize = 236;
    private const float ResultPresentationDuration = 2;
    private const float StateRise = 50;
    private const int Turns = 4;
    private const int Stars = 5; // on the wheel; between them it is empty

    private static readonly Color Won = Color.Parse("#B8F25C");
    private static readonly Color Lost = Color.Parse("#EAE2E6");

    private Rarity _rarity;
    private Image _wheel;
    private Image _badge;
    private Image _cross;
    private SceneObject _hero;
    private Label _state;
    private Label _chance;
    private SceneObject _lock;
    private Particles _sparks;
    private Particles _dust;
    private Particles _press;
    private PriceButton _button;
    private RouletteData _data;
    private bool _isBusy;
    private bool _canAfford;

    private RouletteManager _manager;
    private HeroSkinsManager _skins;
    private HapticManager _haptics;

    public BaseButton Button => _button;

    private bool CanSpin => !_isBusy && _manager.CanSpin(_data);

    public static SceneObject Template(Rarity rarity) => Ui.View<RouletteView>(view =>
    {
        view._rarity = rarity;
        var name = $"{rarity}".ToLowerInvariant();
        return TowerCard.Template(rarity, 254, 590).With(
            Ui.Label(LocalizedRarity.GetLocalizedRarity(rarity), 40).Size(204, 50).CentreAt(127, 38),
            (view._wheel = Ui.Image($"tower/wheel-{name}").Size(WheelSize)).CentreAt(127, 208),
            Ui.Image("tower/wheel-hub").Size(WheelSize / 2).CentreAt(127, 208),
            view._badge = Ui.Image($"icons/rarity/hex-{name}").Size(78).CentreAt(127, 208),
            view._cross = Ui.Image("icons/cross").Size(84).CentreAt(127, 208).Hidden(),
            view._hero = Ui.Area().Size(0).CentreAt(127, 250),
            view._sparks = Ui.Effect("card-landing").CentreAt(127, 208),
            view._dust = Ui.Effect("dust").CentreAt(127, 208),
            Ui.Image("tower/wheel-pointer").Size(52, 56).CentreAt(127, 96),
            (view._chance = Ui.Label("", 52)).CentreAt(127, 396),
            (view._button = Ui.CostButton()).Size(222, 116).CentreAt(127, 506),
            view._press = Ui.Effect("arrival").CentreAt(127, 506),
            (view._state = Ui.Label("", 58)).Size(240, 90).CentreAt(127, 326).Hidden(),
            view._lock = TowerCard.Lock(rarity)).Object;
    });

    public void Construct(RouletteManager manager, HeroSkinsManager skins, HapticManager haptics)
    {
        (_manager, _skins, _haptics) = (manager, skins, haptics);
        _data = manager.GetData(_rarity);
    }

    protected override void OnCreated()
    {
        _lock.Active = !_manager.HasAvailableHero(_data);
        _chance.Text = Percent.Write(100 * _manager.GetChance(_data));
        _button.Clicked += OnClicked;
        ShowPrice();
    }

    protected override void OnUpdate()
    {
        if (_button.IsGrey == CanSpin || _canAfford != _manager.CanAfford(_data))
            ShowPrice();
    }

    private void ShowPrice()
    {
        (_button.IsGrey, _canAfford) = (!CanSpin, _manager.CanAfford(_data));
        _button.SetPrice(CurrencyType.DefenseDiamond, _data.Cost, _canAfford);
    }

    private void OnClicked()
    {
        if (!_isBusy && _manager.TrySpin(_data, out var hero))
            Spin(hero);
    }

    // The draw is decided; the wheel only shows it. It turns to its end even if the popup is closed meanwhile.
    private void Spin(Hero won)
    {
        _isBusy = true;
        AudioManager.Instance.PlaySound(AudioType.Roulette, pitch: MathF.Max(1, Loop.Time.Scale)); // as long as the wheel turns, also in a fast battle
        _haptics.Vibrate(HapticType.Light);
        _press.Play();
        var field = 360f / (2 * Stars);
        var stop = won == null ? field : 0;
        var rest = _wheel.Transform.LocalRotation % 360;
        _wheel.Transform.LocalRotation = rest;
        _wheel.Transform.RotateBy(-(Turns * 360 + rest + stop), RouletteManager.SpinSeconds).Ease(Ease.OutCubic).Then(() => Present(won));
    }

    private void Present(Hero hero)
    {
        _badge.Object.Active = false;
        _haptics.Vibrate(hero != null ? HapticType.Success : HapticType.Failure);
        if (hero != null)
        {
            _sparks.Play();
            _hero.With(Ui.Figure(_skins.GetInfo(hero.SoldierType).path, 118));
            _hero.Transform.PunchScale(0.3f, 0.4f);
        }
        else
        {
            AudioManager.Instance.PlaySound(AudioType.ButtonError);
            _dust.Play();
            _cross.Object.Active = true;
        }

        _state.Style = _state.Style with { Fill = hero != null ? Won : Lost };
        _state.Text = LocalizationService.Get(hero != null ? perfect : fail, CaseStyle.UpperCase);
        _state.Object.Active = true;
        _state.Transform.LocalScale = Vector2.Zero;
        _state.Transform.ScaleTo(1, 0.3f).Ease(Ease.OutBack, 3);
        _state.Alpha = 1;
        _state.FadeTo(0, ResultPresentationDuration).Ease(Ease.InCubic); // late, so that it can be read
        var place = _state.Rect.AnchoredPosition;
        _state.Rect.MoveAnchoredYTo(place.Y + StateRise, ResultPresentationDuration).Ease(Ease.OutQuad).Then(() =>
        {
            _hero.DestroyChildren();
            _state.Rect.AnchoredPosition = place;
            _state.Object.Active = _cross.Object.Active = false;
            _badge.Object.Active = true;
            _isBusy = false;
        });
    }
}
