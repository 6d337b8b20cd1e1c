namespace Sproutmere;

/// <summary>Where a league plays: its stadium, the gate with the banner, and heroes of the deck who stand before it.</summary>
public sealed class PvPArena : Component
{
    private const float GateMiddle = -330; // from the foot of the gate
    private const float DropHeight = 1060; // from above the screen
    private const float DropSeconds = 0.45f;
    private const float UnrollSeconds = 0.35f;
    private const float SecondsBetweenHeroes = 0.12f;

    private Image _background;
    private Image _gate;
    private Image _banner;
    private Particles _glints;
    private Particles _sparkle;
    private SceneObject _heroes;
    private LocalizedRichText _name;
    private HeroPlace[] _places;

    private DeckManager _deckManager;
    private HeroSkinsManager _heroSkinsManager;

    /// <param name="ground">The place of the gate's foot below the upper edge of the screen.</param>
    /// <param name="scale">Of the gate.</param>
    /// <param name="ribbon">Width of the ribbon with the league's name.</param>
    /// <param name="places">Those further up are further away.</param>
    public static PvPArena Template(float ground, float scale, float ribbon, params HeroPlace[] places) => Ui.View<PvPArena>(arena =>
    {
        arena._places = places;
        arena._banner = Ui.Image("board/league-bronze-banner");
        arena._banner.Rect.Pivot = new(0.5f, 1); // it unrolls downwards
        var gate = Ui.Area(
            (arena._gate = Ui.Image("board/league-bronze-gate")).CentreAt(0, GateMiddle),
            arena._banner.CentreAt(0, -321),
            (arena._sparkle = Ui.Effect("sparkle")).CentreAt(0, -321),
            (arena._glints = Ui.Effect("card-reveal")).CentreAt(0, -321)).Size(0).CentreAt(540, ground);
        gate.Transform.LocalScale = new(scale);
        return Ui.Area(
            (arena._background = Ui.Image("board/league-bronze")).Fill(),
            gate,
            arena._heroes = Ui.Area(),
            Ui.Ribbon(arena._name = Ui.Label(LocalizationKey.bronze_league, 54).SetOptions(CaseStyle.UpperCase), "blue", ribbon, ribbon / 760)
                .CentreAt(540, ground + 22));
    });

    public void Construct(DeckManager deckManager, HeroSkinsManager heroSkinsManager) =>
        (_deckManager, _heroSkinsManager) = (deckManager, heroSkinsManager);

    public void Show(PvPLeagueData league)
    {
        (_background.Picture, _gate.Picture, _banner.Picture) = (league.Background, league.Gate, league.Banner);
        _name.SetKey(league.Name).SetText();
    }

    /// <summary>The gate drops in, the banner unrolls, and the heroes come.</summary>
    public Sequence Enter()
    {
        this.KillTweens();
        var heroes = SetHeroes();
        _gate.CentreAt(0, GateMiddle);
        var place = _gate.Rect.AnchoredPosition.Y;
        _gate.Rect.AnchoredPosition += new Vector2(0, DropHeight);
        var entrance = this.Sequence()
            .Append(_gate.Rect.MoveAnchoredYTo(place, DropSeconds).Ease(Ease.OutBack, 0.6f))
            .Append(Unroll())
            .Append(_sparkle.Play);
        foreach (var hero in heroes)
            entrance.Append(hero.JumpIn).Wait(SecondsBetweenHeroes);
        return entrance.Unscaled();
    }

    /// <summary>For another league than before.</summary>
    public void UnrollBanner()
    {
        _glints.Play();
        Unroll().Unscaled();
    }

    private ValueTween Unroll()
    {
        _banner.Transform.LocalScale = new(1, 0);
        return _banner.Transform.ScaleYTo(1, UnrollSeconds).Ease(Ease.OutBack);
    }

    private List<FinishPanelCharacterView> SetHeroes()
    {
        _heroes.DestroyChildren();
        var deck = Enumerable.Range(0, _deckManager.GetSlotCount(DeckType.Soldier)).Select(index => _deckManager.GetSlotAtIndex(DeckType.Soldier, index))
            .Where(slot => slot.unlocked && !slot.IsEmpty());
        var views = new List<FinishPanelCharacterView>();
        foreach (var (place, hero) in _places.Zip(deck).OrderBy(pair => pair.First.Y)) // the farthest first
        {
            var view = new FinishPanelCharacterView(place.Height, place.Mood);
            _heroes.With(Ui.Area().Size(0).CentreAt(place.X, place.Y).Add(view));
            view.Setup(_heroSkinsManager.GetInfo((SoldierType)hero.type).path);
            views.Add(view);
        }

        return views;
    }
}
