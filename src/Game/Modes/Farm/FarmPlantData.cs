namespace Sproutmere.Farm;

/// <summary>A crop: a row of "data/crops.csv".</summary>
public sealed record FarmPlantData
{
    /// <summary>From 1 on: saved games know the crops by it.</summary>
    [AtLeast(1)] public int Id { get; init; }

    /// <summary>Of its pictures.</summary>
    public string Name { get; init; } = "";

    public LocalizationKey NameKey { get; init; }

    /// <summary>How heavy it gets beside the others.</summary>
    [AtLeast(0.01)] public float WeightScale { get; init; } = 1;

    /// <summary>Without any fertilizer. Kilograms.</summary>
    [AtLeast(0)] public float InitialWeight { get; init; }

    public IReadOnlyList<FarmGrowthStage> GrowthStages { get; init; } = [new(), new(), new()];

    /// <summary>From light to heavy.</summary>
    public IReadOnlyList<FarmWeightGrade> WeightGrades { get; init; } = [];

    public Picture Icon => Art.Get($"icons/crop/{Name}");
    public Picture CrateIcon => Art.Get($"icons/crop/{Name}-crate");

    public Picture GetStageSprite(int stageIndex) => Art.Get($"board/crop-{Name}-{stageIndex + 1}");

    public IEnumerable<string> FindAuthoringErrors()
    {
        if (GrowthStages.Count == 0)
            yield return $"'{Name}' has no growth forms authored.";
        foreach (var picture in Enumerable.Range(0, GrowthStages.Count).Select(GetStageSprite).Append(Icon).Append(CrateIcon))
        {
            if (!Art.Exists(picture.Name))
                yield return $"'{Name}' has no picture '{picture.Name}'.";
        }

        if (WeightGrades.Count == 0)
        {
            yield return $"'{Name}' has no weight grades authored.";
            yield break;
        }

        if (WeightGrades[0].WeightThreshold > 0)
            yield return $"'{Name}' first weight grade must start at weight 0.";
        if (InitialWeight >= WeightGrades[^1].WeightThreshold)
            yield return $"'{Name}' initial weight {InitialWeight} already reaches its top weight grade.";
        for (var grade = 1; grade < WeightGrades.Count; grade++)
        {
            if (WeightGrades[grade].WeightThreshold <= WeightGrades[grade - 1].WeightThreshold)
                yield return $"'{Name}' weight grade {grade} threshold does not exceed grade {grade - 1}.";
        }
    }
}

/// <summary>One of the forms in which a growing crop is seen: how large it and its soil are drawn. In tables: "0.9/1.1".</summary>
public sealed record FarmGrowthStage(float PlantScale = 1, float GroundScale = 1) : IShortForm<FarmGrowthStage>
{
    public static FarmGrowthStage Parse(string text)
    {
        var (plant, ground) = text.SplitIn('/');
        return new(ShortForm.Amount(plant), ShortForm.Amount(ground));
    }
}

/// <summary>From this weight on (kg), a crop counts as one of this rarity. In tables: "Rare=39".</summary>
public sealed record FarmWeightGrade(Rarity Rarity, float WeightThreshold) : IShortForm<FarmWeightGrade>
{
    public static FarmWeightGrade Parse(string text)
    {
        var (rarity, weight) = text.SplitIn('=');
        return new(Written.Kind<Rarity>(rarity), ShortForm.Amount(weight));
    }
}
