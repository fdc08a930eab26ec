/*
 * Ties a transform, a list of components and a scene together into one object. The tree itself
 * lives in Transform, which reports a new parent through ParentChanged, and the object then
 * corrects its scene, the list of roots and its activity. An object is active if its own flag is
 * set, it isn't destroyed and its parent is active, or its scene is live if it has no parent.
 * RefreshActive carries changes of this down the tree and has World refresh the components
 * concerned.
 */
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Kobura.Engine;

public sealed class SceneObject
{
    private readonly List<Component> _components = [];
    private string _tag = "Untagged";
    private bool _activeSelf = true;
    /// <summary>
    /// One weak reference to this object, made on first need, is shared by all the objects it
    /// makes.
    /// </summary>
    private WeakReference<SceneObject>? _self, _maker;

    internal SceneObject(World world, Scene scene, string name)
    {
        World = world;
        Scene = scene;
        Transform = new Transform(this, name, isBone: false);
    }

    public World World { get; }

    public Scene Scene { get; internal set; }

    public Transform Transform { get; }

    public string? Template { get; internal set; }

    public bool IsDestroyed { get; internal set; }

    /// <summary>The object that caused this one; see <see cref="World.Acting"/>. Null if that object is unknown or gone.</summary>
    public SceneObject? Maker
    {
        get => _maker?.TryGetTarget(out var maker) == true ? maker : null;

        // A weak reference. Otherwise each scene would keep the previous one in memory.
        set => _maker = value is null ? null : (value._self ??= new(value));
    }

    /// <summary>Physics and drawing layer, 0 to 31.</summary>
    public int Layer { get; set; }

    public string Name
    {
        get => Transform.Name;
        set
        {
            // The index finds its entry by the current name, so the object must leave it before
            // the name changes.
            World.Index.Forget(this);
            Transform.Name = value;
            World.Index.Add(this);
        }
    }

    public string Tag
    {
        get => _tag;
        set
        {
            World.Index.Forget(this);
            _tag = value;
            World.Index.Add(this);
        }
    }

    public bool ActiveSelf
    {
        get => _activeSelf;
        set
        {
            if (_activeSelf != value)
            {
                _activeSelf = value;
                RefreshActive();
            }
        }
    }

    /// <summary>
    /// The cached result for the whole chain of parents. With an inactive parent it stays false
    /// even if ActiveSelf is set to true.
    /// </summary>
    public bool Active { get; private set; }

    public SceneObject? Parent => Transform.Parent?.Object;

    /// <summary>The objects directly under this one or under one of its bones.</summary>
    public IEnumerable<SceneObject> Children
    {
        get
        {
            foreach (var child in Transform.Children)
            {
                if (!child.IsBone)
                {
                    yield return child.Object;
                }
                else
                {
                    foreach (var t in child.Tree())
                    {
                        // Bones belong to this object, so whatever hangs on one has this object as
                        // its parent. A sword on a hand bone is yielded, but a gem under the sword
                        // isn't, because its parent is the sword.
                        if (!t.IsBone && t.Parent!.Object == this)
                        {
                            yield return t.Object;
                        }
                    }
                }
            }
        }
    }

    public IReadOnlyList<Component> Components => _components;

    public T Add<T>(Action<T>? setUp = null)
        where T : Component, new()
    {
        var component = new T();
        // The component is attached first so that setUp can use its object, and is refreshed last
        // so that it doesn't go live half set up.
        Attach(component);
        setUp?.Invoke(component);
        World.RefreshLive(component);
        return component;
    }

    public T Add<T>(T component)
        where T : Component
    {
        Attach(component);
        World.RefreshLive(component);
        return component;
    }

    /// <remarks>Inlined because it is called very often. The compiler then knows the type and needn't ask the runtime about each component.</remarks>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public T? Get<T>()
        where T : class
    {
        for (int i = 0; i < _components.Count; i++)
        {
            if (_components[i] is T found)
            {
                return found;
            }
        }

        return null;
    }

    public T GetOrAdd<T>()
        where T : Component, new() => Get<T>() ?? Add<T>();

    public T? GetBelow<T>()
        where T : class => AllBelow<T>().FirstOrDefault();

    /// <summary>Includes this object and inactive ones.</summary>
    public IEnumerable<T> AllBelow<T>()
        where T : class
    {
        foreach (var o in Tree())
        {
            for (int i = 0; i < o._components.Count; i++)
            {
                if (o._components[i] is T found)
                {
                    yield return found;
                }
            }
        }
    }

    /// <summary>
    /// The search begins with this object itself, then goes up from parent to parent.
    /// </summary>
    public T? GetAbove<T>()
        where T : class
    {
        for (var o = this; o is not null; o = o.Parent)
        {
            if (o.Get<T>() is { } found)
            {
                return found;
            }
        }

        return null;
    }

    public IEnumerable<SceneObject> Tree()
    {
        foreach (var t in Transform.Tree())
        {
            if (!t.IsBone)
            {
                yield return t.Object;
            }
        }
    }

    /// <summary>
    /// Searches depth first at any depth, inactive objects included, and gives the first match. The
    /// object itself doesn't count.
    /// </summary>
    public SceneObject? Find(string name)
    {
        foreach (var o in Tree())
        {
            if (o != this && o.Name == name)
            {
                return o;
            }
        }

        return null;
    }

    public SceneObject AddChild(string name, Vector3 localPosition = default, Vector3 localAngles = default)
    {
        var child = World.CreateIn(Scene, name, Transform);
        child.Transform.LocalPosition = localPosition;
        child.Transform.LocalAngles = localAngles;
        return child;
    }

    public Transform AddBone(string name, Transform parent)
    {
        // The bone is owned by this object and has no SceneObject of its own. Its local values
        // count from the given parent.
        var bone = new Transform(this, name, isBone: true);
        bone.SetParent(parent, keepWorld: false);
        return bone;
    }

    public void KeepAlive()
    {
        // An object shares its parent's scene, so the whole tree has to move, beginning at its
        // root.
        var root = this;
        while (root.Parent is { } parent)
        {
            root = parent;
        }

        World.MoveToScene(root, World.KeptScene);
    }

    /// <summary>Takes effect at the end of a frame. The seconds are game time.</summary>
    public void Destroy(float afterSeconds = 0f) => World.Destroy(this, afterSeconds);

    public override string ToString() => $"{Name} ({Tag})";

    internal void Detach(Component component) => _components.Remove(component);

    /// <summary>
    /// Called by SetParent once the transforms are linked anew, and only if the parent really
    /// changed. An object without a parent here was therefore no root before and can't be entered
    /// twice.
    /// </summary>
    internal void ParentChanged(bool wasRoot, bool wasActive)
    {
        if (Parent is not { } parent)
        {
            Scene.Roots.Add(this);
        }
        else
        {
            if (wasRoot)
            {
                // This must come before the scene changes below, or the object would be sought
                // among the roots of the wrong scene.
                Scene.Roots.Remove(this);
            }

            if (parent.Scene != Scene)
            {
                foreach (var o in Tree())
                {
                    o.Scene = parent.Scene;
                }
            }
        }

        // If the result is the same as before, nothing below can have changed either, since
        // children depend only on their own state and their parent's activity.
        if (wasActive != ShouldBeActive())
        {
            RefreshActive();
        }
    }

    internal void RefreshActive()
    {
        bool active = ShouldBeActive();
        if (active != Active)
        {
            // Set before the children are visited, because they read it from their parent.
            Active = active;
            for (int i = 0; i < _components.Count; i++)
            {
                World.RefreshLive(_components[i]);
            }
        }

        // A copy, because refreshing may run code that changes the tree, and a list must not
        // change while it is enumerated. A child destroyed meanwhile is skipped.
        foreach (var child in Children.ToArray())
        {
            if (!child.IsDestroyed)
            {
                child.RefreshActive();
            }
        }
    }

    private bool ShouldBeActive() => _activeSelf && !IsDestroyed && (Parent?.Active ?? Scene.IsLive);

    private void Attach(Component component)
    {
        // A component belongs to one object. Detach only takes it off the list and leaves Object
        // set.
        if (component.Object is not null)
        {
            throw new InvalidOperationException($"{component.GetType().Name} already belongs to {component.Object.Name}");
        }

        component.Object = this;
        _components.Add(component);
    }
}
