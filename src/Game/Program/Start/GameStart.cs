namespace TobHelper;

/// <summary>Where the game begins.</summary>
public static class GameStart
{
    /// <summary>Makes a game that opens with the start-up scene. Can be called on any thread; the frames do the rest.</summary>
    /// <param name="more">Adds services that only the program knows.</param>
    public static GameLoop Begin(AppFolders folders, bool isForDevelopers = false, Action<Bindings> more = null)
    {
        Task.Run(Cast.Prepare); // figures come with the first picture

        var loop = new GameLoop { Folders = folders };
        loop.Shared<DeveloperSwitch>().IsOn = isForDevelopers;
        if (more != null)
            loop.Shared<AddedServices>().Install = more;
        if (!AppFolders.IsDevelopment)
            loop.FaultHandler = fault => TobLogger.Exception(fault, "A part of the game failed");
        using (loop.Enter())
        {
            LocalizationService.Instance.GoOn(new Preferences(folders.Data));
            IntegrationContext.Instance.integrations.AddRange([new ByteBrewIntegration(), new FirebaseIntegration(), new StorageIntegration()]);
        }

        loop.Open(SceneList.Template(Scenes.Splash));
        return loop;
    }
}
