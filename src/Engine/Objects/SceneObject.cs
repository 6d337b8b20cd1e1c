using System.Diagnostics.CodeAnalysis;

namespace Sproutmere.Engine;

/// <summary>
/// A node of a scene: a place in the world or on the screen that carries components and further objects.
/// A tree is built detached and silent; it wakes up when its top is added to a scene.
/// </summary>
public sealed class SceneObject : IPart
{
    private readonly List<Component> _components = [];
    private readonly List<SceneObject> _children = [];
    private readonly List<Visual> _visuals = [];
    private bool _active = true;
    private string? _arrangedIn; // the language, as texts are longer in some

    public SceneObject(string name = "", Transform? transform = null)
    {
        Name = name;
        Transform = transform ?? new Transform();
        Transform.Object = this;
    }

    public string Name { get; set; }
    public Transform Transform { get; }
    public SceneObject? Parent { get; private set; }
    public Scene? Scene { get; private set; }
    public IReadOnlyList<SceneObject> Children => _children;

    /// <summary>True from the call of <see cref="Destroy"/> on.</summary>
    public bool IsDestroyed { get; private set; }

    /// <summary>True when this object and all above it are active in a running scene.</summary>
    [MemberNotNullWhen(true, nameof(Scene))]
    public bool ActiveInTree { get; private set; }

    /// <summary>The object's own switch. Setting it to what it is does nothing.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value || IsDestroyed)
                return;

            _active = value;
            Parent?.TellChildrenChanged();
            UpdateActivity();
        }
    }

    /// <summary>Position among the siblings; a larger number is drawn later.</summary>
    public int SiblingIndex
    {
        get => Parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null)
                return;

            Parent._children.Remove(this);
            Parent._children.Insert(Math.Clamp(value, 0, Parent._children.Count), this);
            Parent.TellChildrenChanged();
        }
    }

    SceneObject IPart.Object => this;

    internal List<Visual> Visuals => _visuals;

    /// <summary>The same as <see cref="Children"/>, for walks through the whole tree in each frame.</summary>
    internal List<SceneObject> Branches => _children;

    /// <summary>Whether there ever was one here or below, so that such a walk leaves out where it would find none.</summary>
    internal bool HasPointerAreas { get; private set; }

    /// <summary>Whether nothing here or below has changed since it got its size and place.</summary>
    internal bool IsArranged => _arrangedIn == Fonts.Language;

    /// <summary>Tells whether the object was switched off meanwhile, even if it is on again.</summary>
    internal int TimesDisabled { get; private set; }

    public void MoveToFront() => SiblingIndex = int.MaxValue;

    public void MoveToBack() => SiblingIndex = 0;

    public T Add<T>() where T : Component, new() => Add(new T());

    public T Add<T>(T component) where T : Component
    {
        if (component.Object != null)
            throw new InvalidOperationException($"{component.GetType().Name} already belongs to '{component.Object.Name}'.");

        component.Object = this;
        _components.Add(component);
        if (component is Visual visual)
            _visuals.Insert(visual.IsFrame ? 0 : _visuals.Count, visual);
        if (component is PointerArea)
            NotePointerAreas();
        ArrangeAgain();

        if (Scene != null)
        {
            component.Inject();
            if (ActiveInTree)
            {
                component.Create();
                component.UpdateEnabled();
            }
        }

        return component;
    }

    /// <summary>Adds something to be seen behind all that the object shows itself.</summary>
    public T AddBehind<T>(T visual) where T : Visual
    {
        Add(visual);
        _visuals.Remove(visual);
        _visuals.Insert(_visuals.TakeWhile(other => other.IsFrame).Count(), visual);
        return visual;
    }

    /// <summary>Hangs an object under this one. Its place stays the same as seen from its parent, or from the world.</summary>
    public SceneObject Add(SceneObject child, bool keepWorldPlace = false)
    {
        child.SetParent(this, keepWorldPlace);
        return child;
    }

    public void SetParent(SceneObject? parent, bool keepWorldPlace = false) => Move(parent, parent?.Scene ?? Scene, keepWorldPlace);

    /// <summary>The first component of a type, also an interface, on this object.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found && !component.IsDestroyed)
                return found;
        }

        return null;
    }

    /// <summary>The first component of a type on this object or below it, inactive ones included.</summary>
    public T? Find<T>() where T : class
    {
        if (Get<T>() is { } own)
            return own;

        foreach (var child in _children)
        {
            if (!child.IsDestroyed && child.Find<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>All components of a type on this object and below it, in tree order, inactive ones included.</summary>
    public List<T> FindAll<T>() where T : class
    {
        var found = new List<T>();
        Collect(found);
        return found;
    }

    /// <summary>The first component of a type on this object or above it.</summary>
    public T? FindAbove<T>() where T : class
    {
        for (var place = this; place != null; place = place.Parent)
        {
            if (place.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    public bool IsBelow(SceneObject other)
    {
        for (var place = this; place != null; place = place.Parent)
        {
            if (place == other)
                return true;
        }

        return false;
    }

    /// <summary>Everyone sees the object as gone from now on; its last callbacks run at the end of the frame.</summary>
    public void Destroy()
    {
        if (IsDestroyed)
            return;

        MarkDestroyed();
        Parent?.TellChildrenChanged();
        if (Scene != null)
            Scene.Loop.DestroyAtEndOfFrame(this);
        else
            Remove();
    }

    /// <summary>Destroys the object and runs its last callbacks within this call.</summary>
    public void DestroyNow()
    {
        MarkDestroyed();
        Remove();
    }

    public void DestroyChildren()
    {
        foreach (var child in _children.ToArray())
            child.Destroy();
    }

    public override string ToString() => Parent == null ? Name : $"{Parent}/{Name}";

    /// <summary>Takes the object out of the tree after its last callbacks.</summary>
    internal void Remove()
    {
        UpdateActivity();
        TellDestroyed();
        if (Parent != null)
        {
            Parent._children.Remove(this);
            Parent.TellChildrenChanged();
        }
        else
            Scene?.Forget(this);

        Parent = null;
        Scene = null;
    }

    internal void EnterAsTop(Scene scene) => Move(null, scene, keepWorldPlace: true);

    /// <summary>Injects everything below that has not been injected yet, parents first.</summary>
    internal void Inject()
    {
        for (var i = 0; i < _components.Count; i++)
            _components[i].Inject();
        for (var i = 0; i < _children.Count; i++)
            _children[i].Inject();
    }

    internal void SetScene(Scene? scene)
    {
        Scene = scene;
        foreach (var child in _children)
            child.SetScene(scene);
    }

    /// <summary>Wakes the objects of a new scene: first all created, then all enabled callbacks.</summary>
    internal static void Wake(IReadOnlyList<SceneObject> tops)
    {
        var active = tops.Where(top => top is { _active: true, IsDestroyed: false }).ToArray();
        foreach (var top in active)
            top.MarkActive();
        foreach (var top in active)
            top.Create();
        foreach (var top in active)
            top.Enable();
    }

    /// <summary>To be called before the object is arranged: it may change while that happens.</summary>
    internal void BeginArranging() => _arrangedIn = Fonts.Language;

    /// <summary>To be called when something changed on which sizes and places depend, of this object or of those around it.</summary>
    internal void ArrangeAgain()
    {
        for (var place = this; place is { _arrangedIn: not null }; place = place.Parent)
            place._arrangedIn = null;
    }

    internal void TellChildrenChanged()
    {
        ArrangeAgain();
        for (var i = 0; i < _components.Count; i++)
        {
            if (_components[i].Listens(Callbacks.ChildrenChanged))
                _components[i].TellChildrenChanged();
        }
    }

    private void UpdateActivity()
    {
        var active = _active && !IsDestroyed && Scene is { IsAwake: true } && (Parent?.ActiveInTree ?? true);
        if (active == ActiveInTree)
            return;

        if (active)
            Wake([this]);
        else
            Disable();
    }

    private void Move(SceneObject? parent, Scene? scene, bool keepWorldPlace)
    {
        if (IsDestroyed)
            return;
        if (parent != null && parent.IsBelow(this))
            throw new InvalidOperationException($"'{Name}' can't hang below itself.");

        var place = keepWorldPlace ? Transform.WorldPlace : default;
        var before = Parent;
        if (before != null)
            before._children.Remove(this);
        else
            Scene?.Forget(this);

        Parent = parent;
        if (parent != null)
        {
            parent._children.Add(this);
            if (HasPointerAreas)
                parent.NotePointerAreas();
        }
        else
            scene?.Remember(this);

        Transform.RoomChanged();
        if (keepWorldPlace)
            Transform.WorldPlace = place;

        before?.TellChildrenChanged();
        parent?.TellChildrenChanged();
        if (scene != Scene)
            SetScene(scene);
        if (scene is { IsAwake: true })
            Inject();
        UpdateActivity();
        TellParentChanged();
    }

    private void NotePointerAreas()
    {
        for (var place = this; place is { HasPointerAreas: false }; place = place.Parent)
            place.HasPointerAreas = true;
    }

    private void Collect<T>(List<T> found) where T : class
    {
        foreach (var component in _components)
        {
            if (component is T wanted && !component.IsDestroyed)
                found.Add(wanted);
        }

        foreach (var child in _children)
        {
            if (!child.IsDestroyed)
                child.Collect(found);
        }
    }

    private void MarkActive()
    {
        ActiveInTree = true;
        foreach (var child in _children)
        {
            if (child._active && !child.IsDestroyed)
                child.MarkActive();
        }
    }

    // Callbacks may add, move, switch off or destroy what is still to come, so both walks look at the present state.
    private void Create()
    {
        for (var i = 0; i < _components.Count && ActiveInTree; i++)
            Scene.GuardWaking(_components[i].Create);
        for (var i = 0; i < _children.Count && ActiveInTree; i++)
        {
            if (_children[i] is { ActiveInTree: true, IsDestroyed: false } child)
                child.Create();
        }
    }

    private void Enable()
    {
        for (var i = 0; i < _components.Count && ActiveInTree; i++)
            Scene.GuardWaking(_components[i].UpdateEnabled);
        for (var i = 0; i < _children.Count && ActiveInTree; i++)
        {
            if (_children[i] is { ActiveInTree: true, IsDestroyed: false } child)
                child.Enable();
        }
    }

    private void Disable()
    {
        ActiveInTree = false;
        TimesDisabled++;
        for (var i = 0; i < _components.Count && !ActiveInTree; i++)
            _components[i].UpdateEnabled();
        for (var i = 0; i < _children.Count && !ActiveInTree; i++)
        {
            if (_children[i].ActiveInTree)
                _children[i].Disable();
        }
    }

    private void MarkDestroyed()
    {
        IsDestroyed = true;
        foreach (var child in _children)
            child.MarkDestroyed();
    }

    private void TellDestroyed()
    {
        foreach (var component in _components.ToArray())
            component.Destroy();
        foreach (var child in _children.ToArray())
            child.TellDestroyed();
    }

    private void TellParentChanged()
    {
        for (var i = 0; i < _components.Count; i++)
        {
            if (_components[i] is Visual { IsActive: true } visual)
                visual.Loop.Display.Refresh(visual);
            if (_components[i].Listens(Callbacks.ParentChanged))
                _components[i].TellParentChanged();
        }

        for (var i = 0; i < _children.Count; i++)
            _children[i].TellParentChanged();
    }
}
