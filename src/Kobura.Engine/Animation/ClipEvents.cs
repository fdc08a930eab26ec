/*
 * Finds the events of a clip that lie between two moments and passes each to all components of the
 * object that implement IClipEvents.
 */
namespace Kobura.Engine;

internal static class ClipEvents
{
    /// <summary>Both moments are in seconds since the clip's first round began.</summary>
    public static void Raise(SceneObject on, Clip clip, double from, double to)
    {
        foreach (var e in clip.Events)
        {
            // The start counts, the end doesn't, so adjoining spans raise an event once. In a loop
            // of 2 s with an event at 0.5, going from 2.4 to 2.6 raises Ceiling from 1 to 2. A
            // span over several rounds still raises it only once.
            bool passed = clip.Loops
                ? Math.Ceiling((to - e.Time) / clip.Length) > Math.Ceiling((from - e.Time) / clip.Length)
                : e.Time >= from && e.Time < to;
            if (!passed)
            {
                continue;
            }

            // Loops over a copy, so a receiver may add or remove components.
            foreach (var component in on.Components.ToArray())
            {
                (component as IClipEvents)?.OnClipEvent(e.Name, e.Argument);
            }
        }
    }
}
