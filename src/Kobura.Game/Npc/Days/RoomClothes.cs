/*
 * Looks every 0.7 seconds for a student moved by another game whose clothes are due for a change,
 * and starts ChangingClothes.Follow for them.
 */
using Kobura.Engine;
using Kobura.Game.Multiplayer.Students;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>Changes the clothes of students whom another player's game moves.</summary>
[PartOf(Home.Room)]
public sealed class RoomClothes : Component
{
    private const float CheckSeconds = 0.7f;

    private float _secondsUntilCheck;

    protected override void OnFrame(float seconds)
    {
        _secondsUntilCheck -= seconds;
        if (_secondsUntilCheck > 0f)
        {
            return;
        }

        _secondsUntilCheck = CheckSeconds;
        var led = World.All<SharedStudent>().Where(static s => !s.IsMovedHere).Select(static s => s.Student?.Get<Mind>());
        // Takes one student at each check, so several changes follow one another. Shared students
        // without a Student give null, which the pattern leaves out.
        if (led.FirstOrDefault(static m => m is { Nature: Nature.Student } && ChangingClothes.IsDue(m)) is { } next)
        {
            StartRoutine(ChangingClothes.Follow(next));
        }
    }
}
