using Sproutmere.Workbench;
using TobHelper;
using TobTutorial;

namespace Sproutmere.Tests;

public sealed class LessonTests
{
    private static readonly string[] FirstLessons = ["FirstPlants", "FirstMerge", "MenuHeroes", "FirstBlocker"];

    [Fact]
    public void NewcomersFindTheirWayToLevelFour()
    {
        using var game = Newcomer.Open();

        new Newcomer(game).Reach(4);

        Assert.Equal(FirstLessons, Learnt(game));
    }

    [Fact]
    public void LessonsGoOnWhereverThePlayerQuits()
    {
        var quits = new HashSet<(int Level, int? Wave, int Step)>();
        var game = Newcomer.Open();
        while (game.Service<ChapterManager>().EndlessLevelIndex < 4)
        {
            var (step, isNew) = (0, false);
            game.Signals.Subscribe<GameStateSignal>(_ => step = 0);
            game.Signals.Subscribe<WaveStateSignal>(_ => step = 0);
            game.Signals.Subscribe<TutorialStepStartedSignal>(_ => isNew |= quits.Add(
                (game.Service<ChapterManager>().EndlessLevelIndex, game.Service<StageManager>().ActiveStage?.WaveIndex, ++step)));
            new Newcomer(game).Reach(4, until: () => isNew);
            if (!isNew)
                break;

            var saved = game.Close();
            game.Dispose();
            game = Newcomer.Open(saved);
        }

        Assert.Equal(FirstLessons, Learnt(game));
        Assert.Equal(12, quits.Count);
        game.Dispose();
    }

    private static IEnumerable<string> Learnt(SilentGame game) =>
        game.Data.tutorial.tutorialSaves.Where(lesson => lesson.IsComplete).Select(lesson => lesson.chainID);
}
