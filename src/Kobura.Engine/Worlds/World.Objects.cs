/*
 * Makes, finds and destroys the objects of a world. CreateIn enters a new object in Index and
 * places it under its parent or among the scene's roots; SpawnIn adds to this by letting the
 * Catalogue build a template into it. Destroying an object only queues it, and DestroyPending, the
 * last act of Step, ends the queued trees. Destroying a single component takes effect at once.
 * Both ways meet in End, which shuts a component down.
 */
using System.Numerics;

namespace Kobura.Engine;

public sealed partial class World
{
    /// <summary>
    /// A child goes to its parent's scene, so one made under a kept object is kept too. Without a
    /// parent the active scene takes it.
    /// </summary>
    public SceneObject Create(string name, Transform? parent = null) =>
        CreateIn(parent?.Object.Scene ?? ActiveScene, name, parent);

    /// <summary>An unknown template gives a visible stand-in.</summary>
    public SceneObject Spawn(string template, Vector3 position = default, Quaternion? rotation = null, Transform? parent = null, Action<SceneObject>? first = null)
    {
        var o = SpawnIn(parent?.Object.Scene ?? ActiveScene, template, position, rotation ?? Quaternion.Identity, parent, first);
        // "props/Chair" gives "Chair(Clone)". Without a slash LastIndexOf returns -1, so the name
        // starts at 0 and stays whole. During the build the object still bears the full template
        // as its name.
        o.Name = template[(template.LastIndexOf('/') + 1)..] + "(Clone)";
        return o;
    }

    public SceneObject? Find(string name)
    {
        foreach (var o in Index.Named(name))
        {
            if (o.Active)
            {
                return o;
            }
        }

        return null;
    }

    public IEnumerable<SceneObject> FindAll(string name) => Index.Named(name).FindAll(static o => o.Active);

    public IReadOnlyList<SceneObject> FindAllTagged(string tag) => Index.Tagged(tag).FindAll(static o => o.Active);

    public T? First<T>()
        where T : Component
    {
        // RefreshLive enters components here when they go live and removes them when they stop, so
        // disabled or inactive ones are not found.
        var all = Index.OfType(typeof(T));
        return all.Count > 0 ? (T)all[0] : null;
    }

    public IReadOnlyList<T> All<T>()
        where T : Component => Index.OfType(typeof(T)).Cast<T>().ToArray();

    /// <summary>The list is no copy. Use it at once, and don't add or remove components meanwhile.</summary>
    public IReadOnlyList<Component> Live<T>()
        where T : Component => Index.OfType(typeof(T));

    public IEnumerable<SceneObject> Roots => ActiveScene.Roots.Concat(KeptScene.Roots);

    internal SceneObject CreateIn(Scene scene, string name, Transform? parent)
    {
        var o = new SceneObject(this, scene, name) { Maker = Acting };
        Index.Add(o);
        if (parent is null)
        {
            scene.Roots.Add(o);
        }
        else
        {
            o.Transform.SetParent(parent, keepWorld: false);
        }

        o.RefreshActive();
        return o;
    }

    internal SceneObject SpawnIn(Scene scene, string template, Vector3 position, Quaternion rotation, Transform? parent, Action<SceneObject>? first = null)
    {
        var o = CreateIn(scene, template, parent);
        o.Template = template;
        o.Transform.LocalPosition = position;
        o.Transform.LocalRotation = rotation;
        // Runs after the object has its place and before the template is built, so the caller can
        // prepare what the build will find.
        first?.Invoke(o);
        Catalogue.Build(template, o);
        return o;
    }

    /// <summary>
    /// Expects an object without a parent, because it moves the entry from one root list to the
    /// other. The refresh comes last, when the whole tree already names the new scene.
    /// </summary>
    internal void MoveToScene(SceneObject root, Scene scene)
    {
        root.Scene.Roots.Remove(root);
        scene.Roots.Add(root);

        foreach (var o in root.Tree())
        {
            o.Scene = scene;
        }

        root.RefreshActive();
    }

    internal void Destroy(SceneObject o, float afterSeconds)
    {
        if (afterSeconds > 0f)
        {
            // The due time is in game seconds, so a pause holds it back and Time.Scale stretches
            // or shortens it.
            _laterDestructions.Add((o, Time.Now + afterSeconds));
        }
        else if (!o.IsDestroyed)
        {
            // The same object may be queued twice; EndObject skips it the second time.
            _pendingDestructions.Add(o);
        }
    }

    internal void Destroy(Component c)
    {
        if (c.IsDestroyed)
        {
            return;
        }

        End(c);
        c.Object.Detach(c);
    }

    private void DestroyPending()
    {
        // Runs backwards, so that RemoveAt shifts only entries that were already visited.
        for (int i = _laterDestructions.Count - 1; i >= 0; i--)
        {
            if (_laterDestructions[i].At <= Time.Now)
            {
                _pendingDestructions.Add(_laterDestructions[i].Object);
                _laterDestructions.RemoveAt(i);
            }
        }

        // Count is read anew on each pass, so objects that an OnDestroy hook queues here are ended
        // in the same call. A foreach would throw when the list grows.
        for (int i = 0; i < _pendingDestructions.Count; i++)
        {
            EndObject(_pendingDestructions[i]);
        }

        _pendingDestructions.Clear();
    }

    private void EndObject(SceneObject o)
    {
        if (o.IsDestroyed)
        {
            return;
        }

        // Copies are walked because hooks may change the tree. All components end before any
        // object is marked, so an OnDestroy hook can still reach the other objects of its tree.
        var all = o.Tree().ToArray();
        foreach (var each in all)
        {
            foreach (var c in each.Components.ToArray())
            {
                End(c);
            }
        }

        foreach (var each in all)
        {
            each.IsDestroyed = true;
            Index.Forget(each);
        }

        o.RefreshActive();
        if (o.Parent is null)
        {
            o.Scene.Roots.Remove(o);
        }

        o.Transform.DetachForDestruction();
    }

    private void End(Component c)
    {
        if (c.IsDestroyed)
        {
            return;
        }

        // The flag comes first: RefreshLive then finds the component not live and calls OnDisable
        // if it was, and a hook that destroys it again returns early. OnDestroy follows only for a
        // component that has woken.
        c.IsDestroyed = true;
        RefreshLive(c);
        Routines.StopAllOf(c);
        if (c.IsAwake)
        {
            Guard(c, static c => c.OnDestroy());
        }
    }
}
