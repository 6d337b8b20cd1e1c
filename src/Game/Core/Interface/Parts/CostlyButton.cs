namespace Sproutmere;

/// <summary>A button that may cost something. Who only wanted to close a bubble pays for nothing that lies beneath.</summary>
public abstract class CostlyButton : BaseButton
{
    protected override void OnClicked()
    {
        if (!Loop.Pointer.IsAnswered)
            base.OnClicked();
    }
}
