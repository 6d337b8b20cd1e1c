namespace Sproutmere;

public static class TweenExtensions
{
    /// <summary>Draws attention to something: it grows and shrinks until it is switched off.</summary>
    public static ValueTween DOBreath(this Transform self, float amount = 0.1f, float duration = 1) =>
        self.ScaleTo(1 + amount, duration).Ease(Ease.Linear).Loops(-1, LoopType.Yoyo).WhileActive();

    /// <summary>Lets something shrink and go for good.</summary>
    public static ValueTween DestroyScale(this SceneObject gameObj, float scaleDuration = 0.15f) =>
        gameObj.Transform.ScaleTo(0, scaleDuration).Ease(Ease.Linear).Then(gameObj.Destroy);
}
