using Kobura.Engine;
using Kobura.Protocol.Mysteries;

namespace Kobura.Game.Mysteries;

/// <summary>Furniture in which the story lays things.</summary>
public sealed class QVRStoryModeItemHoldings : Component
{
    /// <summary>Where things lie; each holds one.</summary>
    public List<SceneObject> positions { get; } = [];

    /// <summary>Its doors and drawers, by their numbers in the story.</summary>
    public List<AnimationsDynamic> ListAnimationsDynamics { get; } = [];

    /// <summary>What the player has already thought about.</summary>
    public HashSet<QVRJSONStoryModeItemSlot> Investigated { get; } = [];

    /// <summary>It opens upwards.</summary>
    public bool IsSeenFromAbove { get; set; }

    /// <summary>What lies in some of its parts is seen from above only.</summary>
    public bool HasDrawers => ListAnimationsDynamics.Exists(static p => p.Way.Z > 0f);

    /// <summary>What the story tells of it.</summary>
    public QVRJSONStoryModeItem qvrJSONStoryModeItem { get; set; } = new();

    /// <summary>The thing of a slot, unless somebody has taken it.</summary>
    public SceneObject? ThingOf(QVRJSONStoryModeItemSlot slot) =>
        slot.hasBeenCollected ? null : positions.ElementAtOrDefault(slot.position)?.Children.FirstOrDefault(c => c.Name == slot.key);

    /// <summary>Whether the player sees what lies there.</summary>
    public bool Shows(QVRJSONStoryModeItemSlot slot) =>
        slot.visibilityPosition == -1 || (slot.visibilityPosition >= 0
            && AllStaticQVR.VISIBILITY.isVisibile(slot.visibility, ListAnimationsDynamics.ElementAtOrDefault(slot.visibilityPosition)));
}
