using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;
using Kobura.Game.Resources.Registry;

namespace Kobura.Game.Interactions;

/// <summary>
/// Casts a spell that takes a while. Whoever is carried off, knocked out or begins something else meanwhile has cast nothing.
/// </summary>
[PartOf(Home.Avatar)]
public sealed class Casting : AvatarPart
{
    private static readonly Engagement Kind = new("casts", Bars.Hands | Bars.Posture | Bars.Spells, Bars.Hands | Bars.Posture | Bars.Spells) { Refusal = "You are casting a spell" };

    private Routine? _cast;

    /// <summary>Begins; <paramref name="done"/> is told if nothing came between.</summary>
    public void Begin(float seconds, Action done)
    {
        if (Engagements.Does(Kind))
        {
            Tell("You are casting a spell");
            return;
        }

        Engagements.Begin(Kind with
        {
            Begins = () =>
            {
                ResourceContainer.Instance.Make("AISplatterItem", "getRingSplatter", Transform.Position);
                AudioManagerArchive.Instance.PlayAt("MAGIC_SHORT", Transform.Position);
                Body.spellCast();
                _cast = StartRoutine(Cast());
            },
            Ends = () =>
            {
                Body.spellCastStop();
                _cast?.Stop();
            },
        });

        IEnumerable<Wait> Cast()
        {
            yield return Wait.Seconds(seconds);
            _cast = null;
            Engagements.End(Kind);
            done();
        }
    }
}
