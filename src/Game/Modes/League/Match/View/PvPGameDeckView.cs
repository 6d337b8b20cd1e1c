namespace Sproutmere;

/// <summary>Introduces both players with their heroes before the first round.</summary>
public sealed class PvPGameDeckView : Component
{
    private const float SecondsToLook = 2;
    private const float SignSeconds = 0.35f;

    private Group _veil;
    private SideBand _opponentBand;
    private SideBand _playerBand;
    private DeckHeroes _opponentHeroes;
    private DeckHeroes _playerHeroes;
    private Image _sign;
    private PvPManager _manager;
    private DeckManager _deckManager;

    public static PvPGameDeckView Template() => Ui.View<PvPGameDeckView>(view => Ui.Area(
        view._veil = Ui.Group(Ui.Patch(Color.Parse("#2A1230").WithAlpha(0.45f)).Fill()),
        view._opponentBand = SideBand.Template(isOpponents: true, 543, 586, new(920, 410), 180, new(540, 416), Align.Right,
            view._opponentHeroes = DeckHeroes.Template().CentreAt(540, 630)),
        view._playerBand = SideBand.Template(isOpponents: false, 1389, 586, new(160, 1260), 180, new(540, 1266), Align.Left,
            view._playerHeroes = DeckHeroes.Template().CentreAt(540, 1480)),
        (view._sign = Ui.Image("ui/versus")).Size(360, 402).CentreAt(530, 970)).Solid().Hidden());

    public void Construct(PvPManager manager, DeckManager deckManager) => (_manager, _deckManager) = (manager, deckManager);

    /// <summary>Ends when the first round may begin.</summary>
    /// <param name="opponentDeck">The heroes whom the opponent is going to plant.</param>
    public async Task Show(IEnumerable<SoldierType> opponentDeck)
    {
        _opponentBand.ShowOpponent(_manager);
        _playerBand.ShowPlayer(_manager);
        _opponentHeroes.Show(opponentDeck, variantIndex: 0);
        _playerHeroes.Show(Enumerable.Range(0, _deckManager.GetSlotCount(DeckType.Soldier))
            .Select(index => (SoldierType)_deckManager.GetSlotAtIndex(DeckType.Soldier, index).type));

        Object.Active = true;
        _veil.Alpha = 0;
        _sign.Transform.LocalScale = Vector2.Zero;
        _opponentBand.Hide();
        _playerBand.Hide();
        AudioManager.Instance.PlaySound(AudioType.PvPFightIntro);
        await this.Sequence()
            .Append(Swish).Append(_opponentBand.Enter()).Join(_veil.FadeTo(1, 0.3f))
            .Append(Swish).Append(_playerBand.Enter())
            .Append(_sign.Transform.ScaleTo(1, SignSeconds).Ease(Ease.OutBack))
            .Append(_opponentHeroes.PopIn).Append(_playerHeroes.PopIn)
            .Wait(SecondsToLook)
            .Append(_sign.Transform.ScaleTo(0, SignSeconds).Ease(Ease.InBack))
            .Append(Swish).Append(_opponentBand.Leave())
            .Append(Swish).Append(_playerBand.Leave()).Join(_veil.FadeTo(0, 0.3f)).Task;
        Object.Active = false;
    }

    private static void Swish() => AudioManager.Instance.PlaySound(AudioType.PvPDeckSwosh);
}
