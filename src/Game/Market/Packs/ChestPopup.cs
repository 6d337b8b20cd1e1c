using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>
/// The opening of seed packs: the closed pack is torn open, then come the known cards, each new card by itself, and in
/// the end all cards together. Everything it shows already belongs to the player. The music is silent meanwhile.
/// </summary>
public sealed class ChestPopup : TapThroughPopup, IOnDemand
{
    private const float SecondsToHand = 2;
    private const float SecondsBetweenCards = 0.1f;
    private const float FlightSeconds = 0.28f; // from the pack to the place of a card
    private const float PopSeconds = 0.36f;
    private const float PopScale = 1.35f;
    private const float SecondsBetweenLastCards = 0.06f;

    private const float CardScale = 2.1f;
    private const float JumpHeight = 18; // of a card that has reached its place
    private const float JumpSeconds = 0.22f;
    private const float LargestCard = 1.13f; // of all cards at the end

    private static readonly Vector2 CardSize = new(280, 380); // with some room around it

    private static readonly Vector2 CardPlace = new(540, Screen.Height - 720);

    private ChestManager _chestManager;
    private UnlockPresenter _unlockPresenter;
    private HapticManager _hapticManager;
    private Image _backgroundImage;
    private PointerArea _tapArea;
    private AnimatedPack _pack;
    private Label _packsLeft;
    private SceneObject _hand;
    private SceneObject _tapToOpen;
    private SceneObject _cardsParent;
    private Label _amountText;
    private SceneObject _allCardsParent;
    private ChestBonusRewardsView _bonusRewardsView;
    private ChestSettings _settings;
    private Particles _spinFx;
    private Particles _revealFx;
    private Particles _leftConfetti;
    private Particles _rightConfetti;
    private BaseButton _skipAllButton;
    private BaseButton _closeButton;
    private bool _isClosed;

    /// <summary>Ends when the player has seen all packs, before the popup fades.</summary>
    public Task Opening { get; private set; } = Task.CompletedTask;

    protected override Action WayBack => GoFurther;

    protected override float FadeDurationShow => 0.2f;

    protected override AudioType ShowSound => AudioType.Undefined; // each pack has one

    public static SceneObject Template() => Ui.Overlay<ChestPopup>(popup =>
    [
        Ui.Area(
            (popup._backgroundImage = Ui.Image("ui/back-common")).Fill(),
            Ui.Rays(2900, Color.White.WithAlpha(0.2f)).CentreAt(540, 860),
            Ui.Effect("pack-glitter", playsWhenShown: true).CentreAt(540, 900),
            popup._pack = AnimatedPack.Template(),
            (popup._packsLeft = Ui.Label("", 84)).CentreAt(860, 420),
            (popup._hand = Ui.Image("icons/tutorial/hand").Size(190)).CentreAt(780, 1320).Hidden(),
            (popup._spinFx = Ui.Effect("card-spin")).CentreAt(540, 720),
            (popup._revealFx = Ui.Effect("card-reveal")).CentreAt(540, 720),
            popup._cardsParent = Ui.Area(),
            (popup._amountText = Ui.Label("", 100)).CentreAt(540, 290),
            popup._allCardsParent = Ui.Area(),
            (popup._tapToOpen = Ui.Label(tap_to_open, 64)).CentreAt(540, 1600).Hidden(),
            (popup.TapToContinue = Ui.Label(tap_to_continue, 48)).CentreAt(540, 1850).Hidden(),
            (popup._leftConfetti = Ui.Effect("confetti")).CentreAt(60, 1960).Turn(-14),
            (popup._rightConfetti = Ui.Effect("confetti")).CentreAt(1020, 1960).Turn(14)).Also(popup._tapArea = new PointerArea()),
        (popup._bonusRewardsView = ChestBonusRewardsView.Template()).CentreAt(540, 1360).Hidden(),
        (popup._skipAllButton = Ui.Button(skip, ButtonColor.Blue, "icons/speed-fast")).Size(320, 110).At(top: 40, right: 40).Hidden(),
        (popup._closeButton = Ui.Button(continue_)).Width(490).CentreAt(540, 1780).Hidden(),
    ]);

    public void Construct(ChestManager chestManager, UnlockPresenter unlockPresenter, HapticManager hapticManager)
    {
        _chestManager = chestManager;
        _unlockPresenter = unlockPresenter;
        _hapticManager = hapticManager;
    }

    /// <summary>Skips the rest, up to the final view of all cards.</summary>
    public void SkipAll() => IsSkipping = true;

    protected override void OnInit()
    {
        HearTaps(_tapArea);
        _closeButton.Clicked += GoFurther;
        _skipAllButton.Clicked += SkipAll;
    }

    protected override void OnEnabled() => AudioManager.Instance.HushMusic(true);

    protected override void OnDisabled() => AudioManager.Instance.HushMusic(false);

    protected override void OnBeforeShow()
    {
        if (Opening.IsCompleted) // else the way to the shop has closed it, and it goes on where it was
            Open().Forget();
    }

    private async Task Open()
    {
        Opening = ShowAllPacks();
        await Opening;
        await this.NextFrame(); // who leaves the scene now never sees what was behind
        if (Opening.IsCompleted)
            Hide();
    }

    private async Task ShowAllPacks()
    {
        while (_chestManager.HasReward())
        {
            await ShowClosedPack();
            var contents = _chestManager.OpenNext();
            await OpenPack();
            await ShowKnownCards(contents.FindAll(content => content.IsKnown));
            var others = contents.FindAll(content => !content.IsKnown);
            foreach (var (i, content) in others.Index())
            {
                _skipAllButton.Object.Active = i < others.Count - 1;
                await ShowCard(content);
            }

            await ShowAllCards(contents);
        }
    }

    private async Task ShowClosedPack()
    {
        var packs = _chestManager.GetNextReward().chest;
        var rarity = packs.GetRarity();
        _settings = packs.ChestSettings;
        _backgroundImage.Picture = _backgroundImage.Picture.Of(rarity);
        AudioManager.Instance.PlaySound(AudioType.RewardPopOut);
        await Finish(_pack.ShowPack(rarity));

        var left = _chestManager.CountLikeNext(); // those that came with it are there by now
        _packsLeft.Text = left > 1 ? $"x{left}" : "";
        ShowHint(_tapToOpen);
        AudioManager.Instance.PlaySound(AudioType.CardPackIdleLoop, dontDuplicate: true, loop: true);
        var help = this.After(SecondsToHand, () => _hand.Active = true).Unscaled();
        await Tap();
        help.Kill();
        _hand.Active = false;
        AudioManager.Instance.StopSound(AudioType.CardPackIdleLoop);
    }

    private async Task OpenPack()
    {
        _tapToOpen.Active = false;
        _packsLeft.Text = "";
        AudioManager.Instance.PlaySound(AudioType.CardPackRipping);
        _hapticManager.Vibrate(HapticType.Medium);
        await Finish(_pack.OpenPack());
        _skipAllButton.Object.Active = true;
    }

    /// <summary>Sparks fly out of the pack one after the other. Each becomes a card, and all stay visible together.</summary>
    private async Task ShowKnownCards(List<PackReward> contents)
    {
        if (contents.Count == 0 || IsSkipping)
            return;

        var flights = this.Sequence().Unscaled();
        var cards = CreateCards(contents, bottom: 640);
        foreach (var (i, card) in cards.Index())
        {
            var (start, spark) = (i * SecondsBetweenCards, Ui.Effect("card-projectile"));
            var (arrival, place) = (start + FlightSeconds, card.Transform);
            _allCardsParent.With(spark);
            spark.Transform.Point = _pack.Mouth.Transform.Point;
            place.LocalScale = Vector2.Zero;
            flights
                .Insert(start, () => StartFlight(spark))
                .Insert(start, spark.Transform.MoveTo(place.Point, FlightSeconds).Ease(Ease.OutQuad))
                .Insert(arrival, spark.Stop)
                .Insert(arrival, () => Land(card))
                .Insert(arrival, Jump(card))
                .Insert(arrival, place.ScaleTo(PopScale, PopSeconds * 0.6f).Ease(Ease.OutQuad))
                .Insert(arrival + PopSeconds * 0.6f, place.ScaleTo(1, PopSeconds * 0.4f).Ease(Ease.InOutSine));
        }

        await FinishOrTap(flights);
        Float(cards);
        await GoOn();
        _allCardsParent.DestroyChildren();

        void StartFlight(Particles spark)
        {
            spark.Play();
            _pack.SpawnPackContent();
            AudioManager.Instance.PlaySound(AudioType.CardProjectile);
        }
    }

    /// <summary>A single card, which comes out of the pack face down.</summary>
    private async Task ShowCard(PackReward content)
    {
        if (IsSkipping)
            return;

        var card = Ui.RewardCard();
        var back = Ui.Image("icons/card/back-common").At(bottom: 0);
        var sides = Ui.Area(card.At(), back).Size(card.Rect.Size.X, card.Rect.Size.Y);
        _cardsParent.With(sides);
        card.SetReward(content.Reward);
        card.HoldCardsBack();
        card.Card.Amount = ""; // it stands above the card
        back.Picture = back.Picture.Of(card.Rarity);

        var place = sides.Transform;
        place.Point = _pack.Mouth.Transform.Point;
        place.LocalScale = new(0.2f);
        Turn(0);
        _pack.SpawnPackContent();
        AudioManager.Instance.PlaySound(AudioType.CardPackTap);
        _hapticManager.Vibrate(HapticType.Light);
        await FinishOrTap(this.Sequence()
            .Append(place.MoveTo(CardPlace, 0.4f).Ease(Ease.OutQuad))
            .Join(place.ScaleTo(CardScale, 0.4f).Ease(Ease.OutBack))
            .Append(Spin)
            .Append(this.Animate(0, 1080, 1.8f, Turn).Ease(Ease.InOutQuad))
            .Append(Reveal)
            .Unscaled());
        await GoOn();
        _amountText.Text = "";
        sides.Destroy();

        // The front comes into sight with the last quarter of the last turn.
        void Turn(float angle)
        {
            place.Tilt = new(0, angle);
            card.Object.Active = angle >= 990;
            back.Object.Active = !card.Object.Active;
        }

        void Spin()
        {
            _spinFx.Play();
            AudioManager.Instance.PlaySound(AudioType.CardWhiteOut); // rises into the sound of the front
        }

        void Reveal()
        {
            _revealFx.Play();
            card.IsNew = content.IsNew;
            card.CountCards();
            _amountText.Text = RewardManager.GetAmountText(content.Reward);
            _amountText.Transform.PunchScale(0.4f, 0.3f, vibrato: 2).Unscaled();
            place.PunchScale(0.12f * CardScale, 0.35f, vibrato: 2).Unscaled();
            AudioManager.Instance.PlaySound(AudioType.CardReveal);
            _hapticManager.Vibrate(HapticType.Light);
        }
    }

    private async Task ShowAllCards(List<PackReward> contents)
    {
        _skipAllButton.Object.Active = IsSkipping = false;
        await Finish(_pack.Leave());
        await _unlockPresenter.ShowAll();

        var pops = this.Sequence().Unscaled();
        var hasBonus = _bonusRewardsView.Setup([.. contents.Select(content => content.Reward)], _settings);
        var cards = CreateCards(contents, bottom: hasBonus ? 820 : 300);
        foreach (var (i, card) in cards.Index())
        {
            card.IsNew = contents[i].IsNew;
            card.Transform.LocalScale = Vector2.Zero;
            pops.Insert(i * SecondsBetweenLastCards, () => Land(card))
                .Insert(i * SecondsBetweenLastCards, card.Transform.ScaleTo(1, 0.3f).Ease(Ease.OutBack, 2.5f))
                .Join(Jump(card));
        }

        _leftConfetti.Play();
        _rightConfetti.Play();
        AudioManager.Instance.PlaySound(AudioType.FinalConfetti);
        AudioManager.Instance.PlaySound(AudioType.RewardAllRevealed);
        _hapticManager.Vibrate(HapticType.Success);
        if (hasBonus)
        {
            await Finish(pops);
            _bonusRewardsView.Reveal();
        }

        PopUp(_closeButton);
        await FinishOrTap(pops); // who is in a hurry sees the rest of his cards at once, and goes on with the next tap
        Float(cards);
        AudioManager.Instance.PlaySound(AudioType.AfterFinalConfetti);
        _isClosed = false;
        await Loop.Waits.While(() => !_isClosed, this);
        if (hasBonus)
            _bonusRewardsView.Leave();
        _closeButton.Object.Active = _bonusRewardsView.Object.Active = false;
        _allCardsParent.DestroyChildren();
    }

    private void GoFurther()
    {
        CountTap();
        _isClosed = true;
    }

    private static void PopUp(SceneObject thing)
    {
        thing.Active = true;
        thing.Transform.LocalScale = Vector2.Zero;
        thing.Transform.ScaleTo(1, 0.3f).Ease(Ease.OutBack).Unscaled();
    }

    /// <summary>Lays out the cards as large as their number allows. The margin below them is measured from the lower edge.</summary>
    private List<ChestCardView> CreateCards(List<PackReward> contents, float bottom)
    {
        var grid = Ui.Grid(3, 0).Also(new GridLayoutCellSizeFitter(LargestCard * CardSize.Y) { CountForFourColumn = 6 });
        _allCardsParent.With(grid.At(40, 160, 40, bottom));
        var places = contents.ConvertAll(_ => Ui.Area());
        grid.With([.. places]);
        var room = grid.CellSize.Value / CardSize;

        var cards = new List<ChestCardView>();
        foreach (var (place, content) in places.Zip(contents))
        {
            var card = Ui.RewardCard();
            place.With(Ui.Scaled(MathF.Min(room.X, room.Y), card).At());
            card.SetReward(content.Reward);
            cards.Add(card);
        }

        _allCardsParent.ArrangeNow();
        return cards;
    }

    private void Land(ChestCardView card)
    {
        card.With(Ui.Effect("card-landing", playsWhenShown: true));
        AudioManager.Instance.PlaySound(AudioType.CardOpeningFx);
    }

    private static Tween Jump(ChestCardView card) => card.Rect.JumpAnchoredTo(card.Rect.AnchoredPosition, JumpHeight, JumpSeconds);

    /// <summary>The cards keep moving a little, in waves.</summary>
    private static void Float(List<ChestCardView> cards)
    {
        foreach (var (i, card) in cards.Index())
        {
            card.Rect.MoveAnchoredYTo(card.Rect.AnchoredPosition.Y + 6, 0.6f)
                .Ease(Ease.InOutSine).Loops(-1, LoopType.Yoyo).Delay(i % 4 * 0.08f).Unscaled();
        }
    }
}
