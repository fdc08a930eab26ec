using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>
/// Hints about what keys do at the moment. Mark a static field of this type with [Listed]. If several fields have hints now, only those of the first
/// one are shown.
/// </summary>
/// <param name="Now">Actions of keys and their texts; null for no hint. Return the same list until a text changes.</param>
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
