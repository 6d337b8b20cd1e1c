namespace Sproutmere.Farm;

/// <summary>The animals of the farm, who eat in turn.</summary>
public sealed class FarmCreatureView : Component
{
    private const float SwapOutDuration = 0.2f;
    private const float SwapInDuration = 0.25f;
    private const float Scale = 1.45f; // of the animals as they were drawn

    private static readonly string[] Animals = ["pig", "cow", "sheep"];

    private readonly Animator _animator = new() { IsUnscaled = true };
    private readonly Particles _love = Ui.Effect("love");
    private readonly Particles _poof = Ui.Effect("poof");
    private Rig _animal;
    private SceneObject _anchor;

    /// <summary>Whose turn it is.</summary>
    public int Index { get; private set; }

    public Vector2 Mouth => Transform.Point + new Vector2(0, 110);

    public static FarmCreatureView Template() => Ui.View<FarmCreatureView>(view =>
    {
        view._animal = Ui.Figure(Animals[0], 300).Also(view._animator);
        view._anchor = new SceneObject("Animal").With(view._animal.Put(scale: Scale));
        return Ui.Area(view._anchor, view._love.Put(0, 280), view._poof.Put(0, 150)).Size(0);
    });

    public void Show(int index)
    {
        Index = index >= 0 && index < Animals.Length ? index : 0;
        _animal.Character = Cast.Get(Animals[Index]);
        _animator.Play("idle");
        _anchor.KillTweens();
        _anchor.Transform.LocalScale = Vector2.One;
    }

    public void Eat()
    {
        this.KillTweens(); // another one may just be on the way in
        Show(Index);
        _animator.Play("eat");
        _love.Play();
    }

    /// <summary>The one who has eaten makes room for the next.</summary>
    public void ShowNext()
    {
        Index = (Index + 1) % Animals.Length;
        _love.Stop();
        _animator.Play("idle");
        this.Sequence().Unscaled()
            .Append(_anchor.Transform.ScaleTo(0, SwapOutDuration).Ease(Ease.InBack))
            .Append(Enter);
    }

    private void Enter()
    {
        _poof.Play();
        Show(Index);
        _anchor.Transform.LocalScale = Vector2.Zero;
        _anchor.Transform.ScaleTo(1, SwapInDuration).Ease(Ease.OutBack).Unscaled();
    }
}
