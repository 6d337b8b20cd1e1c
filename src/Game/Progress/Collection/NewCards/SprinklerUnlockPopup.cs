using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>A new sprinkler.</summary>
public sealed class SprinklerUnlockPopup : UnlockPopup<SprinksSprinklerView>, IOnDemand
{
    private SprinklerManager _manager;

    public SprinklerInfo Info { get; private set; }

    public static SceneObject Template() => Template<SprinklerUnlockPopup>(_ => null);

    public void Construct(SprinklerManager manager) => _manager = manager;

    public void Show(SprinklerInfo info, Action onHide)
    {
        Info = info;
        Fill(sprinler_unlocked_with_parameter, info, Ui.Image($"board/{info.type.Picture()}").Size(520).At(bottom: -40));
        ShowStat(0, "attack", attack, Format(StatType.Attack));
        ShowStat(1, "rotation-speed", rotation_speed, Format(StatType.RotationSpeed));
        ShowStat(2, "water", water_amount, Format(StatType.WaterAmount));
        Show(onHide);

        string Format(StatType stat) => LocalizedStat.Write(stat, MathF.Abs(_manager.GetStatValue(info.type, stat, 1)));
    }
}
