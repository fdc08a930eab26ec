/*
 * Stores local values and computes world values from them only when they are read. A change marks
 * the transform and everything below it as stale, and Refresh later computes it again, parents
 * first. A transform that is up to date therefore always has parents that are too. SetParent
 * changes the tree, can keep the place in the world, and tells the SceneObject unless the
 * transform is a bone.
 */
using System.Numerics;

namespace Kobura.Engine;

/// <summary>
/// Position, rotation and scale in a tree. Every <see cref="SceneObject"/> has a transform. A skeleton's bones are further
/// transforms of the same object, so anything can be attached to a bone. X points right, Y up, Z forward (left-handed);
/// angles are degrees, applied in the order Z, X, Y.
/// </summary>
public sealed class Transform
{
    private readonly List<Transform> _children = [];
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _world = Matrix4x4.Identity;
    private Quaternion _worldRotation = Quaternion.Identity;
    private bool _isStale = true;

    internal Transform(SceneObject owner, string name, bool isBone)
    {
        Object = owner;
        Name = name;
        IsBone = isBone;
    }

    public SceneObject Object { get; }

    public string Name { get; internal set; }

    public bool IsBone { get; }

    public Transform? Parent { get; private set; }

    public IReadOnlyList<Transform> Children => _children;

    /// <summary>
    /// Rises when the local values, the parent or something above changes. Several changes above
    /// may count as one if nothing is read in between, so compare it for equality rather than
    /// counting moves.
    /// </summary>
    public int Version { get; private set; }

    internal event Action? Moved;

    public Vector3 LocalPosition
    {
        get => _localPosition;
        // One sum checks all the parts: NaN spreads through it, and opposite infinities add up to
        // NaN. A refused value leaves the old one in place, and an equal value marks nothing
        // stale.
        set { if (_localPosition != value && IsNumber(value.X + value.Y + value.Z)) { _localPosition = value; MarkStale(); } }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set { if (_localRotation != value && IsNumber(value.X + value.Y + value.Z + value.W)) { _localRotation = value; MarkStale(); } }
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set { if (_localScale != value && IsNumber(value.X + value.Y + value.Z)) { _localScale = value; MarkStale(); } }
    }

    public Vector3 LocalAngles
    {
        get => Angles.FromRotation(_localRotation);
        set => LocalRotation = Angles.ToRotation(value);
    }

    public Vector3 Position
    {
        get => WorldMatrix.Translation;
        set => LocalPosition = Parent is null ? value : Parent.InversePoint(value);
    }

    public Quaternion Rotation
    {
        get { Refresh(); return _worldRotation; }
        // The world rotation is the parent's times the local one, so the parent's inverse comes
        // first. Normalizing keeps rounding errors from growing.
        set => LocalRotation = Parent is null ? value : Quaternion.Normalize(Quaternion.Inverse(Parent.Rotation) * value);
    }

    public Vector3 WorldAngles
    {
        get => Angles.FromRotation(Rotation);
        set => Rotation = Angles.ToRotation(value);
    }

    /// <summary>Scale in the world. It is exact unless a parent is both rotated and unevenly scaled.</summary>
    public Vector3 WorldScale
    {
        get
        {
            var m = WorldMatrix;
            // Each of the first three rows is a local axis in the world, and its length is the
            // scale along it.
            return new Vector3(
                new Vector3(m.M11, m.M12, m.M13).Length(),
                new Vector3(m.M21, m.M22, m.M23).Length(),
                new Vector3(m.M31, m.M32, m.M33).Length());
        }
    }

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Matrix4x4 WorldMatrix
    {
        get { Refresh(); return _world; }
    }

    public Matrix4x4 LocalMatrix
    {
        get
        {
            var m = Matrix4x4.CreateFromQuaternion(_localRotation);
            // Vectors are rows here, so scaling the rows applies the scale before the rotation.
            // The translation comes last and isn't scaled.
            m.M11 *= _localScale.X; m.M12 *= _localScale.X; m.M13 *= _localScale.X;
            m.M21 *= _localScale.Y; m.M22 *= _localScale.Y; m.M23 *= _localScale.Y;
            m.M31 *= _localScale.Z; m.M32 *= _localScale.Z; m.M33 *= _localScale.Z;
            m.Translation = _localPosition;
            return m;
        }
    }

    public Vector3 Point(Vector3 local) => Vector3.Transform(local, WorldMatrix);

    /// <summary>
    /// A scale of zero leaves the matrix without an inverse. The plain offset from this position is
    /// then used, without rotation or scale.
    /// </summary>
    public Vector3 InversePoint(Vector3 world) =>
        Matrix4x4.Invert(WorldMatrix, out var inverse) ? Vector3.Transform(world, inverse) : world - Position;

    public Vector3 Direction(Vector3 local) => Vector3.Transform(local, Rotation);

    public Vector3 InverseDirection(Vector3 world) => Vector3.Transform(world, Quaternion.Inverse(Rotation));

    public void SetPositionAndRotation(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    public void LookAt(Vector3 target, Vector3? up = null)
    {
        var direction = target - Position;
        // A target nearer than 0.00001 units gives no usable direction, so the rotation stays as
        // it is.
        if (direction.LengthSquared() > 1e-10f)
        {
            Rotation = Angles.Look(direction, up ?? Vector3.UnitY);
        }
    }

    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        if (parent == Parent)
        {
            return;
        }

        // The walk begins at the new parent itself, so it also catches a transform put under
        // itself. A ring would make every later walk up the tree endless.
        for (var t = parent; t is not null; t = t.Parent)
        {
            if (t == this)
            {
                throw new InvalidOperationException($"{Name} can't hang under its own child {parent!.Name}");
            }
        }

        // These must be read before the link changes, because they depend on the old parent.
        var (position, rotation, scale) = (Position, Rotation, WorldScale);
        bool wasActive = !IsBone && Object.Active;
        bool wasRoot = Parent is null;
        Parent?._children.Remove(this);
        Parent = parent;
        parent?._children.Add(this);
        MarkStale();
        if (keepWorld)
        {
            var parentScale = parent?.WorldScale ?? Vector3.One;
            // With a world scale of 2 under a parent of scale 4, the local scale becomes 0.5, so
            // that the product stays 2.
            LocalScale = new Vector3(Ratio(scale.X, parentScale.X), Ratio(scale.Y, parentScale.Y), Ratio(scale.Z, parentScale.Z));
            Rotation = rotation;
            Position = position;
        }

        if (!IsBone)
        {
            Object.ParentChanged(wasRoot, wasActive);
        }
    }

    public Transform? FindBelow(string name)
    {
        // All direct children are compared before any deeper ones, so a near match wins over one
        // further down in an earlier child.
        foreach (var child in _children)
        {
            if (child.Name == name)
            {
                return child;
            }
        }

        foreach (var child in _children)
        {
            if (child.FindBelow(name) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>
    /// Each part of the path names a direct child. Empty parts are dropped, so "Arm//Hand" equals
    /// "Arm/Hand", and an empty path gives this transform.
    /// </summary>
    public Transform? FindPath(string path)
    {
        var at = this;
        foreach (string name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
        {
            at = at._children.Find(c => c.Name == name);
            if (at is null)
            {
                return null;
            }
        }

        return at;
    }

    public IEnumerable<Transform> Tree()
    {
        yield return this;
        // Counting by index instead of enumerating the list lets the tree change during the walk
        // without an exception, though a shifted child may then be missed or repeated.
        for (int i = 0; i < _children.Count; i++)
        {
            foreach (var t in _children[i].Tree())
            {
                yield return t;
            }
        }
    }

    /// <summary>
    /// Only cuts the link. Unlike SetParent it marks nothing stale and doesn't call ParentChanged,
    /// so the scene's roots stay untouched.
    /// </summary>
    internal void DetachForDestruction()
    {
        Parent?._children.Remove(this);
        Parent = null;
    }

    /// <summary>
    /// With a parent scale of practically zero no local scale can restore the world scale, so the
    /// value is kept rather than divided into infinity.
    /// </summary>
    private static float Ratio(float a, float b) => MathF.Abs(b) < 1e-12f ? a : a / b;

    /// <summary>An invalid number would spread to everything that uses it.</summary>
    private bool IsNumber(float sum)
    {
        if (float.IsFinite(sum))
        {
            return true;
        }

        Object.World.Log.WarnOnce($"{Name} was placed, turned or sized by something that is not a number");
        return false;
    }

    private void MarkStale()
    {
        Version++;
        Moved?.Invoke();
        // Everything below a stale transform is stale already, because reading a child refreshes
        // its parents too. Repeated changes therefore don't walk the tree again.
        if (_isStale)
        {
            return;
        }

        _isStale = true;
        foreach (var child in _children)
        {
            child.MarkStale();
        }
    }

    private void Refresh()
    {
        if (!_isStale)
        {
            return;
        }

        _isStale = false;
        if (Parent is null)
        {
            _world = LocalMatrix;
            _worldRotation = _localRotation;
        }
        else
        {
            // Reading WorldMatrix refreshes the parent, so this line must come before the next,
            // which reads the parent's rotation field directly.
            _world = LocalMatrix * Parent.WorldMatrix;
            _worldRotation = Quaternion.Normalize(Parent._worldRotation * _localRotation);
        }
    }
}
