/*
 * Compares, a few times a second, who needs an umbrella with who holds one, and adds or destroys
 * their HeldUmbrella to match. That component does the rest.
 */
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Npc;

/// <summary>Lets people open their umbrellas in the rain and close them under a roof.</summary>
[PartOf(Home.Map)]
public sealed class Umbrellas : Component
{
    private const float CheckSeconds = 0.3f;

    private const int MostUmbrellaChangesPerCheck = 3;

    private const int StudentsPerMissingUmbrella = 3;

    private float _secondsUntilCheck;

    /// <summary>
    /// The length of the name decides, so the same third of the possible lengths is without one
    /// each time: 6 letters go without, 7 don't. Quests and a received umbrella override this.
    /// </summary>
    internal static bool HasNoUmbrella(Mind mind) => mind.Nature == Nature.Student && mind.Object.Name.Length % StudentsPerMissingUmbrella == 0 && !mind.IsNeededByQuest() && !mind.HasGotUmbrella;

    protected override void OnFrame(float seconds)
    {
        _secondsUntilCheck -= seconds;
        if (_secondsUntilCheck > 0f)
        {
            return;
        }

        _secondsUntilCheck = CheckSeconds;
        var weather = Weather.Instance;
        int changed = 0;
        foreach (var component in World.Live<Mind>())
        {
            var mind = (Mind)component;
            var umbrella = mind.Object.Get<HeldUmbrella>();
            bool needsOne = (mind.Nature & Nature.People) != 0 && weather.RainsOn(mind.Transform.Position) && !HasNoUmbrella(mind)
                && !FallingOver.IsDown(mind.Object) && Engagements.Of(mind.Object).Can(Bars.OtherHand);
            // Need and umbrella agree, so there is nothing to change.
            if (needsOne == umbrella is not null)
            {
                continue;
            }

            if (needsOne)
            {
                mind.Object.Add<HeldUmbrella>();
            }
            else
            {
                umbrella!.Destroy();
            }

            // Further changes wait for the next check, so a shower doesn't open every umbrella in
            // the same frame.
            if (++changed == MostUmbrellaChangesPerCheck)
            {
                return;
            }
        }
    }
}
