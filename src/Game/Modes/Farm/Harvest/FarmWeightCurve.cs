namespace Sproutmere.Farm;

/// <summary>How heavy crops become, and how large they look then. Weights are kilograms until the harvest, then whole grams.</summary>
public static class FarmWeightCurve
{
    public const int GramsPerKilogram = 1000;

    /// <summary>What was spent on a crop, and what it gained by itself in the meantime.</summary>
    public static int EffectiveFertilizer(int investedFertilizer, int bonusFertilizer, double elapsedHours, float fertilizerPerHour)
    {
        var spent = Math.Max(0, investedFertilizer) + Math.Max(0, bonusFertilizer);
        return elapsedHours > 0 && fertilizerPerHour > 0 ? spent + (int)((float)elapsedHours * fertilizerPerHour) : spent;
    }

    /// <param name="plantScale">The factor of the crop.</param>
    /// <param name="weightScale">The factor of the farm.</param>
    public static float WeightFor(int totalFertilizer, float plantScale, float weightScale, float weightExponent, float initialWeight) =>
        initialWeight + (totalFertilizer < 1 ? 0 : plantScale * weightScale * MathF.Pow(totalFertilizer, weightExponent));

    public static float WeightFor(FarmFieldSave field, FarmPlantData plant, FarmSettings settings, double elapsedHours)
    {
        if (plant == null)
            return 0;

        var fertilizer = EffectiveFertilizer(
            field.investedFertilizer, field.bonusFertilizer, elapsedHours, settings.TimeGrowthFertilizerPerHour);
        return WeightFor(fertilizer, plant.WeightScale, settings.WeightScale, settings.WeightExponent, plant.InitialWeight);
    }

    /// <summary>2.5 g are 3 g.</summary>
    public static long ToGrams(float kilograms) =>
        kilograms <= 0 ? 0 : (long)MathF.Round(kilograms * GramsPerKilogram, MidpointRounding.AwayFromZero);

    public static float ToKilograms(long grams) => grams < 1 ? 0 : grams / (float)GramsPerKilogram;

    /// <returns>-1 if there are no grades.</returns>
    public static int WeightGradeFor(float weight, IReadOnlyList<FarmWeightGrade> grades) =>
        Math.Max(grades.Count(grade => weight >= grade.WeightThreshold), Math.Min(1, grades.Count)) - 1;

    /// <summary>How near the next grade is, from 0 to 1.</summary>
    public static float GradeFillRatio(float weight, IReadOnlyList<FarmWeightGrade> grades, int gradeIndex)
    {
        if (gradeIndex < 0 || gradeIndex >= grades.Count)
            return 0;
        if (gradeIndex == grades.Count - 1)
            return 1;

        var (from, to) = (grades[gradeIndex].WeightThreshold, grades[gradeIndex + 1].WeightThreshold);
        return to <= from ? 1 : Math.Clamp((weight - from) / (to - from), 0, 1);
    }

    /// <summary>How large a crop is drawn.</summary>
    /// <param name="stageScale">Of its present form.</param>
    public static float ScaleFor(float weight, FarmPlantData plant, FarmSettings settings, float stageScale)
    {
        var scale = (stageScale > 0 ? stageScale : 1) * settings.PlantScaleMin;
        var ratio = weight / (plant.WeightScale * settings.PlantScaleReference);
        if (ratio > 1)
            scale *= MathF.Pow(ratio, settings.PlantScaleExponent);
        return Math.Clamp(scale, settings.PlantScaleMin, settings.PlantScaleMax);
    }

    /// <summary>The soil grows with its crop, but less.</summary>
    public static float SoilScaleFor(float plantScale, float formGroundScale, float follow) =>
        ((plantScale - 1) * Math.Clamp(follow, 0, 1) + 1) * formGroundScale;
}
