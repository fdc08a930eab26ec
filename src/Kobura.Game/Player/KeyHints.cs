using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>
/// Hints in the corner of the screen about keys with a special use. Mark a static field of this type with [Listed].
/// The first hint that isn't null is shown.
/// </summary>
/// <param name="Now">
/// The names of the keys' actions and their texts for an avatar; null if the hint doesn't apply. Return the same list until
/// a text changes.
/// </param>
public sealed record KeyHints(Func<SceneObject, IReadOnlyList<(string Action, string Text)>?> Now)
{
    public static IReadOnlyList<(string Action, string Text)> Of(SceneObject avatar)
    {
        foreach (var hints in Doors.All<KeyHints>())
        {
            if (hints.Now(avatar) is { } now)
            {
                return now;
            }
        }

        return [];
    }
}
