using Kobura.Engine;
using Kobura.Stage;

namespace Kobura.Game.Player;

/// <summary>
/// Keys that do something special now, to be named in the corner of the screen. Mark a static one with [Listed], and it is asked;
/// the first that has an answer counts.
/// </summary>
/// <param name="Now">
/// The actions of the keys and what they do for that avatar, or null if this doesn't concern it. Give the same list as long as
/// nothing changes.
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
