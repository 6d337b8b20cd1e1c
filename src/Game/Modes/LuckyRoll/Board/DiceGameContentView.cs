namespace Sproutmere.LuckyRoll;

/// <summary>The page with the board. It shows each round as it was played: the die, the way of the pawn and what it brings.</summary>
public sealed class DiceGameContentView : TabContentUI
{
    private readonly TargetTileHighlight _target = TargetTileHighlight.Template();
    private readonly PawnController _pawn = PawnController.Template();
    private IReadOnlyList<Tile> _tiles;
    private IReadOnlyList<DiceButton> _dices;
    private DiceProgressController _progress;
    private BoardController _board;
    private BoardMatchController _match;
    private RewardManager _rewardManager;
    private SignalBus _signalBus;

    /// <summary>A die rolls or the pawn moves.</summary>
    public bool IsPlaying { get; private set; }

    public TreasuryView Treasury { get; private set; }

    public IEnumerable<SceneObject> MultiplierTiles => from tile in _tiles where tile.Data.type == TileType.Multiplier select tile.Object;

    public DiceButton NormalDice => _dices[0];

    public override TabContentType TabContentType => TabContentType.DiceGame;

    protected override string ScreenName => "luckyroll_tab_game";

    public static DiceGameContentView Template(LuckyRollSettings settings, LuckyRollMap map) => Ui.View<DiceGameContentView>(page =>
    {
        page._tiles = [.. map.Tiles.Select((place, index) => Tile.Template(index, place))];
        page._dices = [.. ((DiceType[])[DiceType.Default, DiceType.Golden]).Select(type => DiceButton.Template(type, map.Pads[type]))];
        return Ui.Area(page.Treasury = TreasuryView.Template(map.Treasury))
            .With([.. page._tiles.OrderBy(tile => tile.Place.Y)]) // each covers the foot of the one above
            .With(page._target, page._pawn, page._progress = DiceProgressController.Template(settings.Milestones))
            .With([.. page._dices]);
    });

    public void Construct(BoardController board, BoardMatchController match, RewardManager rewardManager, SignalBus signalBus) =>
        (_board, _match, _rewardManager, _signalBus) = (board, match, rewardManager, signalBus);

    protected override void OnInit()
    {
        foreach (var dice in _dices)
            dice.Clicked += () => Throw(dice);
        _pawn.PlaceOn(_tiles[_board.CurrentTileIndex]);
    }

    private void Throw(DiceButton dice)
    {
        if (!_match.HasDice(dice.Type))
            NeedMoreDicePopup.Show(Scene, dice.Type);
        else if (dice.Type == DiceType.Golden)
            Scene.Popup<DiceGoldenChooseView>().Show(face => PlayRound(dice, face).Forget());
        else
            PlayRound(dice).Forget();
    }

    private async Task PlayRound(DiceButton dice, int face = 0)
    {
        if (_match.PlayRound(dice.Type, face) is not { } round)
            return;

        SetLocked(true);
        try
        {
            await Show(round, dice);
        }
        finally
        {
            SetLocked(false);
        }

        if (round.Released.Count > 0)
            await _rewardManager.GrantWithPopup(round.Released, playCurrencyOnShow: true);
    }

    private async Task Show(BoardRound round, DiceButton dice)
    {
        await dice.Throw(round.Face);
        _progress.CountRoll(round.Milestones);
        Tile[] route = [.. round.Route.Select(tile => _tiles[tile])];
        _target.Activate(route[^1].Place);
        await _pawn.Move(_tiles[round.Start], route, OnStep);
        _target.Deactivate();
        if (round.Prize is { } prize)
            Treasury.Add(prize, route[^1].Goods);

        void OnStep(Tile tile)
        {
            if (tile.Data.type == TileType.Multiplier)
                Treasury.Release();
        }
    }

    private void SetLocked(bool isLocked)
    {
        IsPlaying = isLocked;
        foreach (var dice in _dices)
            dice.IsLocked = isLocked;
        if (isLocked)
            _signalBus.Fire(new BoardRoundStartedSignal());
        else
            _signalBus.Fire(new BoardRoundFinishedSignal());
    }
}
