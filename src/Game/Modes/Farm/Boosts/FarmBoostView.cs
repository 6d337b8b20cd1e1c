using static TobHelper.LocalizationKey;

namespace Sproutmere.Farm;

/// <summary>The boosts. Water and spray work on the chosen field, the sun on all.</summary>
public sealed class FarmBoostView : FarmClockView
{
    private readonly FarmBoostButtonView[] _buttons =
    [
        FarmBoostButtonView.Template(FarmBoostType.Sun, "icons/garden/sun", sunshine, RewardedAdUnits.FARM_BOOST_SUN),
        FarmBoostButtonView.Template(FarmBoostType.Water, "icons/garden/water", rain, RewardedAdUnits.FARM_BOOST_WATER),
        FarmBoostButtonView.Template(FarmBoostType.Spray, "icons/garden/spray", bug_spray, RewardedAdUnits.FARM_BOOST_SPRAY),
    ];
    private FarmBoostFx _fx;
    private FarmFieldGridView _grid;
    private FarmBoostManager _boosts;
    private FarmFieldManager _fields;

    public static FarmBoostView Template(FarmFieldGridView grid, FarmBoostFx fx) => Ui.View<FarmBoostView>(view =>
    {
        (view._grid, view._fx) = (grid, fx);
        return Ui.Row(114, [.. view._buttons]).At(top: 1462);
    });

    public void Construct(FarmBoostManager boosts, FarmFieldManager fields) => (_boosts, _fields) = (boosts, fields);

    protected override void OnCreated()
    {
        foreach (var button in _buttons)
            button.Bind(() => DescribeObstacle(button.Type), Use);
    }

    protected override void OnEnabled()
    {
        _boosts.BoostsChanged += Refresh;
        _fields.CycleStateChanged += OnCycleStateChanged;
        base.OnEnabled();
    }

    protected override void OnDisabled()
    {
        _boosts.BoostsChanged -= Refresh;
        _fields.CycleStateChanged -= OnCycleStateChanged;
    }

    protected override void Refresh()
    {
        if (!this.Exists())
            return; // a boost that came when the game was closed

        var isUsable = _fields.GetCycleState().canFertilize && !_fx.IsPlaying;
        foreach (var button in _buttons)
            button.Refresh(_boosts.GetState(button.Type), isUsable);
    }

    private string DescribeObstacle(FarmBoostType type) =>
        FarmBoostLogic.TargetsAllFields(type) || _fields.GetFieldState(_grid.SelectedIndex).canFertilize
            ? null
            : LocalizationService.Get(tap_to_select_a_crop);

    private void Use(FarmBoostType type, bool isPaid)
    {
        var target = FarmBoostLogic.TargetsAllFields(type) ? FarmFieldGridView.NoSelection : _grid.SelectedIndex;
        if (_fx.IsPlaying)
            return;
        if (_boosts.CanUse(type, target) is not FarmBoostResult.Success and var fault)
        {
            Refuse(type, fault, isPaid);
            return;
        }

        _fx.Play(type, target < 0 ? null : _grid.GetPlantAnchor(target), () => Apply(type, target, isPaid));
        Refresh();
    }

    private void Apply(FarmBoostType type, int target, bool isPaid)
    {
        if (_boosts.TryUse(type, target) is not FarmBoostResult.Success and var fault)
        {
            Refuse(type, fault, isPaid);
            return;
        }

        for (var field = 0; field < _fields.FieldCount; field++)
        {
            if (field == target || FarmBoostLogic.TargetsAllFields(type))
                _grid.PlayFertilize(field);
        }

        Refresh();
    }

    private void Refuse(FarmBoostType type, FarmBoostResult fault, bool isPaid)
    {
        if (isPaid)
            _boosts.GiveBack(type);
        if (fault == FarmBoostResult.LimitReached)
            Toast.Show(LocalizationService.Get(limit_reached));
        Refresh();
    }

    private void OnCycleStateChanged(FarmCycleState state) => Refresh();
}
