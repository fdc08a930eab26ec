/*
 * Keeps a furniture's places and movable parts in the order of their numbers, and answers from
 * them whether a slot is visible and which thing lies in it.
 */
using Kobura.Engine;
using Kobura.Protocol.Mysteries;

namespace Kobura.Game.Mysteries;

/// <summary>Furniture in which the story places things.</summary>
public sealed class QVRStoryModeItemHoldings : Component
{
    public List<SceneObject> positions { get; } = [];

    /// <summary>The furniture's doors and drawers, by their numbers in the story.</summary>
    public List<AnimationsDynamic> ListAnimationsDynamics { get; } = [];

    public HashSet<QVRJSONStoryModeItemSlot> InvestigatedSlots { get; } = [];

    public bool OpensUpwards { get; set; }

    /// <summary>
    /// Doors that slide sideways don't count, only parts that come forward.
    /// </summary>
    public bool HasDrawers => ListAnimationsDynamics.Exists(static p => p.SlideMetres.Z > 0f);

    public QVRJSONStoryModeItem qvrJSONStoryModeItem { get; set; } = new();

    /// <summary>
    /// Null if the thing was collected, the place doesn't exist or nothing there has the slot's key
    /// as its name.
    /// </summary>
    public SceneObject? ThingOf(QVRJSONStoryModeItemSlot slot) =>
        slot.hasBeenCollected ? null : positions.ElementAtOrDefault(slot.position)?.Children.FirstOrDefault(c => c.Name == slot.key);

    /// <summary>
    /// Position -1 depends on no part and is always shown; lower numbers never are.
    /// </summary>
    public bool Shows(QVRJSONStoryModeItemSlot slot) =>
        slot.visibilityPosition == -1 || (slot.visibilityPosition >= 0
            && AllStaticQVR.VISIBILITY.isVisibile(slot.visibility, ListAnimationsDynamics.ElementAtOrDefault(slot.visibilityPosition)));
}
