namespace Sproutmere.Pinball;

/// <summary>Lets the wheat of a round fly to the bar of the score level, where each portion counts as it lands.</summary>
public sealed class ScoreBanker : Component, ISceneService
{
    private const int WheatForEach = 100;
    private const int MostParticles = 30;
    private const int FewParticles = 5; // also when there is wheat for less
    private const float SecondsOfBurst = 0.5f;
    private const float SecondsToStart = 0.4f;

    private LevelManager _levelManager;
    private LevelProgressView _levelProgressView;
    private ScoreController _scoreController;
    private SignalBus _signalBus;
    private Particles _wheat;

    public static ScoreBanker Template() => Ui.View<ScoreBanker>(banker => 
    {
        banker._wheat = Ui.Effect("flight");
        banker._wheat.Picture = Art.Get("icons/pinball/wheat");
        return banker._wheat;
    });

    public void Construct(LevelManager levelManager, LevelProgressView levelProgressView, ScoreController scoreController, SignalBus signalBus) =>
        (_levelManager, _levelProgressView, _scoreController, _signalBus) = (levelManager, levelProgressView, scoreController, signalBus);

    /// <returns>Ends when all of it has landed.</returns>
    public async Task Bank()
    {
        var score = _levelManager.RoundScore;
        _signalBus.Fire(new RoundEndScoreBankedSignal(score));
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
                _levelManager.BankRoundScore(portion);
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
