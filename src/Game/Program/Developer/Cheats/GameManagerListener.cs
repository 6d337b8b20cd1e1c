namespace Sproutmere;

/// <summary>Cheats for the present battle. The quickest also have keys.</summary>
public sealed class GameManagerListener(StageManager stages, CurrencyManager currencies, SignalBus signalBus, GameLoop loop)
    : ICheats, ITickable
{
    public (string Icon, string Name) Title => ("icons/sword", "Battle");

    public string Needs => stages.ActiveStage == null ? "Begin a battle first." : null;

    void ITickable.Tick()
    {
        if (loop.Input.TypingAt != null)
            return;

        if (stages.ActiveStage != null)
            HearBattleKeys();
        if (loop.Input.IsKeyPressed(Key.Right))
            ChangeSpeed(1);
        if (loop.Input.IsKeyPressed(Key.Left))
            ChangeSpeed(-1);
    }

    public void FinishLevel() => stages.ActiveStage.ForceFinishLevel();

    public void FailLevel() => stages.ActiveStage.ForceFailLevel();

    /// <summary>As much as the next level of the battle takes.</summary>
    public string AddExperience()
    {
        if (loop.Scene.Services.Find<ExpManager>() is not { } experience)
            return "This battle knows no experience.";

        experience.AddExp(experience.GetRequiredExpForNextLevel());
        return null;
    }

    public void AddMoney(int value = 100) => currencies.AddForLevel(CurrencyType.Coin, value, ResourceInfo.Undefined, isSaving: true);

    public void RemoveMoney(int value = 100) => currencies.RemoveForLevel(CurrencyType.Coin, value, ResourceInfo.Undefined, isSaving: true);

    public void ChangeSpeed(int steps = 1) => loop.Time.Scale = MathF.Max(0, loop.Time.Scale + steps);

    public void FireSuperMergeSignal(SoldierType soldier) => signalBus.Fire(new SuperMergeSignal(soldier));

    private void HearBattleKeys()
    {
        var (input, isControlHeld) = (loop.Input, loop.Input.IsKeyHeld(Key.Control));
        if (isControlHeld && input.IsKeyPressed(Key.X))
            FinishLevel();
        if (isControlHeld && input.IsKeyPressed(Key.C))
            FailLevel();
        if (input.IsKeyPressed(Key.X))
            AddExperience();
    }
}
