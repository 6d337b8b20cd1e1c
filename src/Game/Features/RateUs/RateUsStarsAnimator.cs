namespace Sproutmere;

/// <summary>A row of stars. The one that is pressed lights itself and all before it.</summary>
public sealed class RateUsStarsAnimator : Component
{
    public const int StarCount = 5;

    private const float SelectionWaveScale = 1.12f;
    private const float SelectionWaveDuration = 0.1f; // to the top, and the same back
    private const float SelectionWaveStepDelay = 0.04f;

    private readonly Image[] _stars = [.. Enumerable.Range(0, StarCount).Select(_ => Ui.Image("icons/star-empty").Size(146))];
    private readonly BaseButton[] _buttons = [.. Enumerable.Range(0, StarCount).Select(_ => new BaseButton())];
    private int _selectedRating;

    /// <summary>With the number of stars, once.</summary>
    public event Action<int> Selected;

    public static RateUsStarsAnimator Template() => Ui.View<RateUsStarsAnimator>(view =>
        Ui.Row(16, [.. view._stars.Zip(view._buttons, (star, button) => star.Also(button).Object)]).Height(200));

    public void ResetSelection() => Show(0);

    /// <returns>Ends when the last star has settled.</returns>
    public Task PlaySelectionWave()
    {
        var wave = this.Sequence();
        foreach (var (i, star) in _stars.Take(_selectedRating).Index())
        {
            wave.Insert(i * SelectionWaveStepDelay, star.Transform.ScaleTo(SelectionWaveScale, SelectionWaveDuration)
                .Ease(Ease.OutQuad).Loops(2, LoopType.Yoyo));
        }

        return wave.Unscaled().Task;
    }

    protected override void OnCreated()
    {
        foreach (var (i, button) in _buttons.Index())
            button.Clicked += () => Select(i + 1);
    }

    private void Select(int rating)
    {
        Show(rating);
        Selected?.Invoke(rating);
    }

    private void Show(int rating)
    {
        _selectedRating = rating;
        for (var i = 0; i < StarCount; i++)
        {
            _stars[i].Picture = Art.Get(i < rating ? "icons/star" : "icons/star-empty");
            _buttons[i].Interactable = rating == 0;
        }
    }
}
