namespace Kobura.Engine;

/// <summary>
/// A part of an object's behaviour. Override only the hooks you need: the others cost nothing. The order is <see cref="OnWake"/>, <see
/// cref="OnEnable"/>, <see cref="OnStart"/> (before the first frame), then the frame and physics hooks while the component is enabled and its object
/// active.
/// </summary>
public abstract class Component
{
    private bool _enabled = true;

    public SceneObject Object { get; internal set; } = null!;

    public World World => Object.World;

    public Transform Transform => Object.Transform;

    /// <summary>Whether the component is enabled and its object active.</summary>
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

    internal long LiveOrder { get; set; }

    internal bool IsStarted { get; set; }

    /// <summary>The routine ends with this component at the latest.</summary>
    public Routine StartRoutine(IEnumerable<Wait> steps) => World.Routines.Start(steps, this);

    public void StopRoutines() => World.Routines.StopAllOf(this);

    public void Destroy() => World.Destroy(this);

    /// <summary>Called once, as soon as the component has an active object.</summary>
    protected internal virtual void OnWake() { }

    protected internal virtual void OnEnable() { }

    protected internal virtual void OnStart() { }

    protected internal virtual void OnFrame(float seconds) { }

    protected internal virtual void OnPhysicsStep(float seconds) { }

    /// <summary>Called after <see cref="OnFrame"/> of all components, and after all routines and animations.</summary>
    protected internal virtual void OnLateFrame(float seconds) { }

    protected internal virtual void OnContactBegin(Contact contact) { }

    protected internal virtual void OnContactEnd(Contact contact) { }

    /// <summary>Called when a collider enters a trigger of this object, and when this object enters the trigger <paramref name="other"/>.</summary>
    protected internal virtual void OnTriggerEnter(Collider other) { }

    protected internal virtual void OnTriggerExit(Collider other) { }

    protected internal virtual void OnDisable() { }

    /// <summary>Not called if the component was never awake.</summary>
    protected internal virtual void OnDestroy() { }
}
