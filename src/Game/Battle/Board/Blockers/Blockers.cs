using LevelEditor;

namespace Sproutmere;

/// <summary>A rock. The player can also pay to remove it.</summary>
public class StandardBlocker : IBlocker
{
    public override BlockerType BlockerType => BlockerType.Standard;

    protected override string Tag => CurrencyManager.Has(CurrencyType.Coin, Price) ? AffordableTag : "board/tag-buy-off";
    protected virtual string AffordableTag => "board/tag-buy";
    protected override string BreakEffect => "rock-break";

    protected override float WorthPerLevel => Settings.costPerBlockerLevel; // coins

    public bool CanBePaid => IsBlocked() && CurrencyManager.Has(CurrencyType.Coin, Price);

    private float Price => WorthPerLevel * Level;

    protected override void OnCreated()
    {
        base.OnCreated();
        SignalBus.Subscribe<CurrencyChangedSignal>(OnCurrencyChanged);
    }

    protected override void OnClicked()
    {
        if (!Slot.TakesDrops || !IsTagShown || Loop.Pointer.IsAnswered)
            return;

        var price = Price;
        if (!CurrencyManager.Has(CurrencyType.Coin, price))
        {
            Figure.ShakeHead();
            ShowInfo();
            return;
        }

        CurrencyManager.Remove(CurrencyType.Coin, price, ResourceInfo.Sink(ResourceSink.Blocker, "Default"));
        UnlockBlocker((int)price);
    }

    private void OnCurrencyChanged(CurrencyChangedSignal signal)
    {
        if (IsBlocked())
            UpdateBlocker();
    }
}

/// <summary>Hides a plant, another blocker, or both.</summary>
public sealed class SurpriseBlocker(SurpriseBlockerData surprise, PlaceableSettings plant) : StandardBlocker
{
    public override BlockerType BlockerType => BlockerType.Surprise;

    protected override string AffordableTag => "board/tag-buy-surprise";
    protected override string BreakEffect => "surprise";

    protected override void PlayBlockerUnlocked() => Slot.Reveal(surprise, plant);
}

/// <summary>Gives its gold when it is gone.</summary>
public sealed class GoldenBlocker : IBlocker
{
    public override BlockerType BlockerType => BlockerType.Golden;

    protected override string Tag => "board/tag-level";
    protected override string BreakEffect => "gold-break";

    protected override void PlayBlockerUnlocked() => GiveCoins(StartLevel * Settings.goldenBlockerGoldPerLevel);
}

/// <summary>Gives some gold with each level.</summary>
public sealed class GoldMineBlocker : IBlocker
{
    public override BlockerType BlockerType => BlockerType.GoldMine;

    protected override string Picture => "board/blocker-gold-mine";
    protected override string Tag => "board/tag-level";
    protected override string BreakEffect => "gold-break";

    protected override void OnBlockerReduced(int levels) => GiveCoins(levels * Settings.goldenBlockerGoldPerLevel);
}

/// <summary>Melts in three stages.</summary>
public sealed class IceBlocker : IBlocker
{
    public const int HighestLevel = 3;

    public override BlockerType BlockerType => BlockerType.Frozen;

    protected override string Picture => $"board/blocker-frozen-{Math.Max(1, Level)}";
    protected override string Tag => "board/tag-level";
    protected override string BreakEffect => "ice-break";

    protected override void OnBlockerReduced(int levels) => Effects.PlayParticle(BreakEffect, Transform.Point);
}

/// <summary>Counts the player's merges anywhere on the boards. Only the hammer affects it directly.</summary>
public sealed class LockBlocker : IBlocker
{
    public override BlockerType BlockerType => BlockerType.Lock;

    protected override string Tag => "board/tag-level-lock";
    protected override string BreakEffect => "lock-break";

    public override void ReduceBlocker(int amount, bool byHammer)
    {
        if (byHammer)
            base.ReduceBlocker(amount, true);
    }

    public override void SetMergeHighlightState(bool state) { }

    protected override void OnCreated()
    {
        base.OnCreated();
        SignalBus.Subscribe<PlantMergeSignal>(_ => Reduce(1));
    }
}
