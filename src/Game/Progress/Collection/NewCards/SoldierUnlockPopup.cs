using static TobHelper.LocalizationKey;

namespace Sproutmere;

/// <summary>Introduces a new hero, who shows its attack.</summary>
public sealed class SoldierUnlockPopup : UnlockPopup<TroopsSoldierView>, IOnDemand
{
    private const float Height = 620; // units
    private const float SecondsBetweenAttacks = 2.5f;

    private ClassTag _class;
    private SoldierManager _manager;

    public SoldierInfo Info { get; private set; }

    public static SceneObject Template() => Template<SoldierUnlockPopup>(popup => popup._class = Ui.ClassTag().Width(286));

    public void Construct(SoldierManager manager) => _manager = manager;

    public void Show(SoldierInfo info, Action onHide)
    {
        Info = info;
        var settings = _manager.GetSettings(info.type);
        Fill(soldier_unlocked_with_parameter, info, CreateFigure());
        ShowStat(0, "range", range, LocalizationService.Get(settings.attackType == AttackType.Ranged ? ranged : melee));
        ShowStat(1, "attack", attack, Format(StatType.Attack));
        ShowStat(2, "health", health, Format(StatType.Health));
        _class.Class = info.@class;
        Show(onHide);

        string Format(StatType stat) => LocalizedStat.Write(stat, _manager.GetStatValue(info.type, stat, 1));
    }

    private Rig CreateFigure()
    {
        var animator = new Animator { IsUnscaled = true };
        var figure = Ui.Figure(_manager.GetVariantInfo(Info.type).path, Height).Also(animator);
        animator.Sequence().Wait(SecondsBetweenAttacks).OnLoop(() => animator.Trigger("attack")).Loops(-1).Unscaled();
        return figure;
    }
}
