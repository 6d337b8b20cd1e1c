namespace Sproutmere.Pinball;

/// <summary>How balls fly and bounce. A unit is a hundred pixels of the board, a step a sixtieth of a second.</summary>
public sealed record PinballBoardSettings
{
    public float SlowestLaunch { get; init; } = 16; // units a second; 15 just reaches the roof
    public float FastestLaunch { get; init; } = 30;
    public int StepsBetweenLaunches { get; init; } = 5; // at 1 they would lie in each other

    public float Bounce { get; init; } = 0.65f; // of walls and pins
    public float BumperBounce { get; init; } = 0.85f; // of pumpkins, targets and the sunflower
    public float BallBounce { get; init; } = 0.6f; // off each other. Of two things the higher counts, so it stays below all others
    public float Friction { get; init; } = 0.1f;

    /// <summary>A ball that stays on one spot for so long gets a push.</summary>
    public float SecondsToNudge { get; init; } = 2;
    public float NudgeSpeed { get; init; } = 2.5f;

    /// <summary>After so many it is taken off the board.</summary>
    public int MostNudges { get; init; } = 3;
}
