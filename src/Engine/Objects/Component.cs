using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Sproutmere.Engine;

/// <summary>
/// What an object is able to do. Services arrive through a method named <c>Construct</c>, before any callback.
/// The callbacks come in the order in which they stand here.
/// </summary>
public abstract class Component : IPart
{
    private bool _enabled = true;
    private bool _injected;
    private bool _created;
    private bool _destroyed;

    // What a component belongs to is there from Construct on. Before that, a template may already set its properties.
    public SceneObject Object { get; internal set; } = null!;
    public Transform Transform => Object.Transform;
    public UiRect Rect => (UiRect)Object.Transform;
    public Scene Scene => Object?.Scene!;
    public GameLoop Loop => Object?.Scene?.Loop!;

    /// <summary>The component's own switch.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value)
                return;

            _enabled = value;
            Object?.ArrangeAgain();
            UpdateEnabled();
        }
    }

    /// <summary>True between the enabled and the disabled callback.</summary>
    public bool IsActive { get; private set; }

    public bool IsDestroyed => Object is { IsDestroyed: true };

    internal bool IsStarted { get; private set; }

    /// <summary>Lets a tree of objects be written with the components that matter in it.</summary>
    [return: NotNullIfNotNull(nameof(component))]
    public static implicit operator SceneObject?(Component? component) => component == null
        ? null
        : component.Object ?? throw new InvalidOperationException($"{component.GetType().Name} belongs to no object yet.");

    /// <summary>Once, when the object is active for the first time.</summary>
    protected virtual void OnCreated() { }

    protected virtual void OnEnabled() { }

    /// <summary>Once, before the first frame.</summary>
    protected virtual void OnStarted() { }

    protected virtual void OnPhysicsStep() { }

    protected virtual void OnUpdate() { }

    /// <summary>Each frame, after all updates and tweens.</summary>
    protected virtual void OnLateUpdate() { }

    protected virtual void OnDisabled() { }

    /// <summary>Once, also when the object was never active.</summary>
    protected virtual void OnDestroyed() { }

    /// <summary>A child came, went, changed its place in the row or its switch.</summary>
    protected virtual void OnChildrenChanged() { }

    /// <summary>This object or one above it moved to another parent.</summary>
    protected virtual void OnParentChanged() { }

    internal bool Listens(Callbacks callback) => (Callback.Of(GetType()) & callback) != 0;

    internal void Inject()
    {
        if (_injected)
            return;

        _injected = true;
        Scene.Services?.Inject(this);
    }

    internal void Create()
    {
        if (_created || IsDestroyed)
            return;

        _created = true;
        OnCreated();
    }

    internal void UpdateEnabled()
    {
        var active = _enabled && _created && Object.ActiveInTree;
        if (active == IsActive)
            return;

        IsActive = active;
        if (active)
        {
            Loop.Join(this);
            OnEnabled();
        }
        else
        {
            Loop.Leave(this);
            OnDisabled();
        }
    }

    internal void Destroy()
    {
        if (_destroyed)
            return;

        UpdateEnabled();
        _destroyed = true;
        if (_injected)
            OnDestroyed();
    }

    internal void Start()
    {
        if (IsStarted || !IsActive || IsDestroyed)
            return;

        IsStarted = true;
        OnStarted();
    }

    internal void Update() => OnUpdate();

    internal void LateUpdate() => OnLateUpdate();

    internal void PhysicsStep() => OnPhysicsStep();

    internal void TellChildrenChanged() => OnChildrenChanged();

    internal void TellParentChanged() => OnParentChanged();
}

/// <summary>What can be seen. Drawn in tree order on the screen and by layer, order and height in the world.</summary>
public abstract class Visual : Component
{
    /// <summary>In the world, a higher layer covers a lower one.</summary>
    public int Layer { get; set; }

    /// <summary>Within a layer, a higher order covers a lower one; at equal order what stands lower on the screen is in front.</summary>
    public int Order { get; set; }

    /// <summary>What it is going to draw, so that it can be got ready.</summary>
    internal virtual IEnumerable<Picture> Pictures => [];

    /// <summary>Draws the visual; place and view are those of the painter.</summary>
    public virtual void Draw(Painter painter) { }

    /// <summary>Comes after the children were drawn, on the screen and in groups: closes what <see cref="Draw"/> opened.</summary>
    public virtual void DrawAfterChildren(Painter painter) { }

    /// <summary>Whether it holds the others of its object together, as a group does, and is nothing to be seen itself.</summary>
    internal virtual bool IsFrame => false;

    /// <summary>Whether neither the object nor what is below it can be seen.</summary>
    internal virtual bool IsHidden => false;

    /// <summary>Whether a child can be seen at all. What can't is not even drawn.</summary>
    internal virtual bool Shows(SceneObject child) => true;

    /// <summary>Whether the pointer gets through to the object and what is below it.</summary>
    internal virtual bool LetsPointerIn(Vector2 worldPoint) => true;

    /// <summary>Whether it is painted at a point of the world, whatever may lie in front.</summary>
    public virtual bool IsSeenAt(Vector2 worldPoint) => false;
}

public static class Existence
{
    /// <summary>False for nothing and for what has been destroyed: the test for every reference that is kept over frames.</summary>
    public static bool Exists([NotNullWhen(true)] this SceneObject? thing) => thing is { IsDestroyed: false };

    /// <inheritdoc cref="Exists(SceneObject)"/>
    public static bool Exists([NotNullWhen(true)] this Component? thing) => thing is { IsDestroyed: false };
}
