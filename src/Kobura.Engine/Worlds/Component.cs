namespace Kobura.Engine;

/// <summary>
/// A part of an object's behaviour. Override only the hooks you need: the others cost nothing.
/// The order is <see cref="OnWake"/>, <see cref="OnEnable"/>, <see cref="OnStart"/> (before the first frame),
/// then the frame and physics hooks while the component is enabled and its object active.
/// </summary>
public abstract class Component
{
    private bool _enabled = true;

    public SceneObject Object { get; internal set; } = null!;

    public World World => Object.World;

    public Transform Transform => Object.Transform;

    /// <summary>True while it takes part in the world: enabled, and its object active.</summary>
    public bool IsLive { get; internal set; }

    public bool IsDestroyed { get; internal set; }

    public bool Enabled
    {
        get => _enabled;
        set
        {
            _enabled = value;
            if (Object is not null)
            {
                World.RefreshLive(this);
            }
        }
    }

    internal bool IsAwake { get; set; }

    /// <summary>Grows with each that becomes live: by it the world's index finds this one among thousands.</summary>
    internal long IndexNumber { get; set; }

    internal bool IsStarted { get; set; }

    /// <summary>Starts a stepwise routine that ends by itself, with <see cref="Routine.Stop"/> or with this component.</summary>
    public Routine StartRoutine(IEnumerable<Wait> steps) => World.Routines.Start(steps, this);

    public void StopRoutines() => World.Routines.StopAllOf(this);

    /// <summary>Removes the component; its object stays.</summary>
    public void Destroy() => World.Destroy(this);

    /// <summary>Once, when the object first becomes active.</summary>
    protected internal virtual void OnWake() { }

    protected internal virtual void OnEnable() { }

    /// <summary>Once, before the first frame in which it is live.</summary>
    protected internal virtual void OnStart() { }

    protected internal virtual void OnFrame(float seconds) { }

    protected internal virtual void OnPhysicsStep(float seconds) { }

    /// <summary>After all frames, routines and animation of this frame.</summary>
    protected internal virtual void OnLateFrame(float seconds) { }

    protected internal virtual void OnContactBegin(Contact contact) { }

    protected internal virtual void OnContactEnd(Contact contact) { }

    /// <summary>A collider entered one of this object's triggers, or this object entered the other one, a trigger.</summary>
    protected internal virtual void OnTriggerEnter(Collider other) { }

    protected internal virtual void OnTriggerExit(Collider other) { }

    protected internal virtual void OnDisable() { }

    /// <summary>Once, when it goes; only called if it was ever awake.</summary>
    protected internal virtual void OnDestroy() { }
}
