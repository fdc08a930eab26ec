namespace Kobura.Engine;

/// <summary>A service for a whole world, such as physics or the interface. <see cref="World.Get{T}"/> makes it on first use.</summary>
public abstract class WorldSystem
{
    public World World { get; internal set; } = null!;

    protected internal virtual void OnAdded() { }

    /// <summary>Called in each frame that has physics steps, before the first one.</summary>
    protected internal virtual void OnBeforeSteps() { }

    /// <summary>Called in every frame, after the physics steps if there are any.</summary>
    /// <param name="part">Progress of time towards the next step, 0 to 1.</param>
    protected internal virtual void OnAfterSteps(float part) { }

    /// <summary>Called for each physics step, after the components' own step.</summary>
    protected internal virtual void OnPhysicsStep(float seconds) { }

    /// <summary>Called each frame after the components' frame and the routines.</summary>
    protected internal virtual void OnFrame(float seconds) { }

    /// <summary>Called each frame after the components' late frame, when all movements are finished.</summary>
    protected internal virtual void OnLateFrame(float seconds) { }

    protected internal virtual void OnRemoved() { }
}
