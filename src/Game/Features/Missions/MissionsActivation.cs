namespace Sproutmere;

/// <summary>Opens the missions at each return to the menu, once the player has come far enough.</summary>
public sealed class MissionsActivation(SignalBus signalBus, MissionsRepository repository, ChapterManager chapters) : IInitializable
{
    public void Initialize() => signalBus.Subscribe<GameStateSignal>(signal =>
    {
        if (signal.state == GameState.StandBy && chapters.EndlessLevelIndex >= repository.RequiredLevelForMissions)
            signalBus.Fire(new MissionsActivationSignal());
    });
}
