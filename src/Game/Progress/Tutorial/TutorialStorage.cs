namespace TobHelper;

/// <summary>What the player has been taught already.</summary>
public sealed class TutorialStorage
{
    /// <summary>Steps done in all chains together.</summary>
    public int totalTutorialStep;

    public List<TutorialSave> tutorialSaves = [];

    /// <summary>For trying out levels.</summary>
    public bool areLessonsOff;

    // Hints that are given once, when the player
    public bool storeNotUsedHintShown; // is about to fight with cards left
    public bool coinsNotUsedHintShown; // is about to fight and can buy other cards
    public bool rerollNotUsedHintShown; // is about to change cards without using any

    /// <summary>Whether the player knows why his plants rest.</summary>
    public bool restingPlantsHintShown;

    /// <summary>Whether the player knows why a plant without water sends nobody.</summary>
    public bool dryPlantHintShown;

    /// <summary>Whether the player knows that enemies can knock out plants.</summary>
    public bool witheredPlantHintShown;

    /// <summary>Whether the player knows what experience brings.</summary>
    public bool experienceHintShown;

    /// <summary>The record of a chain, with an entry for each step.</summary>
    public TutorialSave Get(string chainID, int totalStepCount)
    {
        var save = tutorialSaves.Find(save => save.chainID == chainID);
        if (save == null)
            tutorialSaves.Add(save = new() { chainID = chainID });
        for (var step = 0; step < totalStepCount; step++)
            save.stepMap.TryAdd(step, false);
        return save;
    }
}

/// <summary>Which steps of a chain are done.</summary>
public sealed class TutorialSave
{
    public string chainID;
    public Dictionary<int, bool> stepMap = [];

    public bool IsComplete => stepMap.Count > 0 && stepMap.Values.All(isDone => isDone);

    public void Complete()
    {
        foreach (var step in stepMap.Keys.ToArray())
            stepMap[step] = true;
    }
}

partial class Data
{
    public TutorialStorage tutorial = new();
}
