namespace Sproutmere;

/// <summary>Lets the opponent greet, comment on rounds and answer, as it is his character.</summary>
public sealed class PvPOpponentChatAI : Component
{
    // Seconds of game time
    private const float MinIntervalBetweenMessages = 15;
    private const float SecondsToRead = 2;

    private PvPOpponentChatBehaviour _character;
    private PvPMatchController _match;
    private SignalBus _signalBus;
    private Tween _pending; // at most one message
    private double _lastMessage = double.MinValue;
    private bool _hasGreeted;
    private bool _isFarewellDue;

    private bool IsTimeToChat => Loop.Time.Seconds - _lastMessage >= MinIntervalBetweenMessages;

    private bool IsBeforeFirstFight => _match is { RoundCount: 1, Phase: < PvPMatchPhase.Fight };

    public void Construct(PvPChatSettings settings, PvPMatchController match, SignalBus signalBus, Randomness random)
    {
        (_character, _match, _signalBus) = (random.Pick(settings.Behaviours), match, signalBus);
        signalBus.Subscribe<WaveStateSignal>(OnWaveStateChanged);
        signalBus.Subscribe<WaveEndedSignal>(OnRoundEnded);
        signalBus.Subscribe<PvPEmojiShowSignal>(OnEmojiShown);
    }

    private void OnWaveStateChanged(WaveStateSignal signal)
    {
        if (signal is { state: WaveState.Constructing, index: 0 })
            _hasGreeted = TryComment(_character.Start, SecondsToRead);
    }

    private void OnRoundEnded(WaveEndedSignal _)
    {
        if (!_match.IsDecided)
            CommentRound(_match.HasWonRound ? _character.RoundLost : _character.RoundWon).Forget();
        else
            _isFarewellDue = IsTimeToChat && !TryComment(_match.HasWonRound ? _character.MatchLost : _character.MatchWon);
    }

    // The player looks at the result first, and may have a perk to choose.
    private async Task CommentRound(PvPChatBehaviour behaviour)
    {
        await Loop.Waits.While(() => _match.Phase is PvPMatchPhase.Result or PvPMatchPhase.Comeback, this);
        TryComment(behaviour);
    }

    private void OnEmojiShown(PvPEmojiShowSignal signal)
    {
        if (signal.isEnemy)
            return;

        if (signal.type is PvPEmojiType.Text_WellPlayed or PvPEmojiType.Text_GoodGame && _isFarewellDue)
        {
            _isFarewellDue = false;
            SayLater(_character.Farewell, SecondsToRead);
        }
        else if (signal.type is PvPEmojiType.Text_Hello or PvPEmojiType.Text_GoodLuck && IsBeforeFirstFight && !_hasGreeted && Loop.Random.Chance(_character.Reaction))
        {
            _hasGreeted = true;
            SayLater(_character.Start, SecondsToRead);
        }
    }

    private bool TryComment(PvPChatBehaviour behaviour, float leastSeconds = 0)
    {
        if (!IsTimeToChat || !Loop.Random.Chance(behaviour.Chance))
            return false;

        SayLater(behaviour, leastSeconds);
        return true;
    }

    private void SayLater(PvPChatBehaviour behaviour, float leastSeconds)
    {
        _pending?.Kill();
        _pending = this.After(leastSeconds + Loop.Random.Range(0, behaviour.Seconds), () =>
        {
            _lastMessage = Loop.Time.Seconds;
            _signalBus.Fire(new PvPEmojiShowSignal(isEnemy: true, Loop.Random.Pick(behaviour.Emojis)));
        });
    }
}
