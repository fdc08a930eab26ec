using Kobura.Engine;
using Kobura.Protocol.Mysteries;

namespace Kobura.Game.Mysteries;

/// <summary>Furniture in which the story places things.</summary>
public sealed class QVRStoryModeItemHoldings : Component
{
    public List<SceneObject> positions { get; } = [];

    /// <summary>The furniture's doors and drawers, by their numbers in the story.</summary>
    public List<AnimationsDynamic> ListAnimationsDynamics { get; } = [];

    /// <summary>Slots whose things the player has already examined.</summary>
    public HashSet<QVRJSONStoryModeItemSlot> Investigated { get; } = [];

    /// <summary>Whether the furniture opens upwards, such as a chest.</summary>
    public bool IsSeenFromAbove { get; set; }

    /// <summary>Whether the furniture has drawers, whose content is only visible from above.</summary>
    public bool HasDrawers => ListAnimationsDynamics.Exists(static p => p.Way.Z > 0f);

    public QVRJSONStoryModeItem qvrJSONStoryModeItem { get; set; } = new();

    /// <summary>The thing in a slot; null if it isn't there.</summary>
    public SceneObject? ThingOf(QVRJSONStoryModeItemSlot slot) =>
        slot.hasBeenCollected ? null : positions.ElementAtOrDefault(slot.position)?.Children.FirstOrDefault(c => c.Name == slot.key);

    public bool Shows(QVRJSONStoryModeItemSlot slot) =>
        slot.visibilityPosition == -1 || (slot.visibilityPosition >= 0
            && AllStaticQVR.VISIBILITY.isVisibile(slot.visibility, ListAnimationsDynamics.ElementAtOrDefault(slot.visibilityPosition)));
}
