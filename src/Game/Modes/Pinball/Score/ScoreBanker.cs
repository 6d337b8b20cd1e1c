namespace Sproutmere.Pinball;

/// <summary>Lets the wheat of a round fly to the bar of the score level, where each portion is shown as it lands.</summary>
public sealed class ScoreBanker : Component, ISceneService
{
    private const int WheatForEach = 100;
    private const int MostParticles = 30;
    private const int FewParticles = 5; // also when there is wheat for less
    private const float SecondsOfBurst = 0.5f;
    private const float SecondsToStart = 0.4f;

    private LevelProgressView _levelProgressView;
    private ScoreController _scoreController;
    private PinballAudioManager _audio;
    private SignalBus _signalBus;
    private Particles _wheat;

    public static ScoreBanker Template() => Ui.View<ScoreBanker>(banker => 
    {
        banker._wheat = Ui.Effect("flight");
        banker._wheat.Picture = Art.Get("icons/pinball/wheat");
        return banker._wheat;
    });

    public void Construct(LevelProgressView levelProgressView, ScoreController scoreController, PinballAudioManager audio, SignalBus signalBus) =>
        (_levelProgressView, _scoreController, _audio, _signalBus) = (levelProgressView, scoreController, audio, signalBus);

    /// <returns>Ends when all of it has landed.</returns>
    public async Task Bank(int score)
    {
        _levelProgressView.OnScoreTransferStart();
        _wheat.Attractor = _levelProgressView.Attractor;
        _wheat.Transform.Point = _scoreController.Attractor.Object.ScreenPoint;
        _scoreController.Transform.PunchScale(0.15f, SecondsToStart);
        await this.Seconds(SecondsToStart);

        var flying = 0;
        var portions = SplitScore(score);
        foreach (var portion in portions)
        {
            flying++;
            _wheat.WhenArrived(() =>
            {
                flying--;
                _levelProgressView.OnScoreArrived(portion);
                _audio.Play(AudioType.PinballScore, HapticType.Light);
            });
            _wheat.Emit(1);
            await this.Seconds(SecondsOfBurst / portions.Count);
        }

        await Loop.Waits.While(() => flying > 0, this);
        _levelProgressView.OnScoreTransferEnd();
        _signalBus.Fire<ScoreBankingCompletedSignal>();
    }

    /// <summary>What each of the flying ears is worth.</summary>
    internal static IReadOnlyList<int> SplitScore(int score)
    {
        var count = Math.Min(score / WheatForEach, MostParticles) is var many and > FewParticles ? many : FewParticles;
        return [.. Enumerable.Repeat(score / count, count - 1), score - score / count * (count - 1)];
    }
}
