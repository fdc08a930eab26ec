using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;
using Kobura.Game.Resources.Registry;

namespace Kobura.Game.Interactions;

/// <summary>
/// Casts a spell that takes a while, which everybody sees and hears. Whoever is carried off, knocked out or begins something else
/// meanwhile has cast nothing.
/// </summary>
[PartOf(Home.Avatar)]
public sealed class Casting : AvatarPart
{
    private static readonly Engagement Kind = new("casts", Bars.Hands | Bars.Posture | Bars.Spells, Bars.Hands | Bars.Posture | Bars.Spells) { Refusal = "You are casting a spell" };

    private const string Show = "SpellCast";

    private Routine? _cast;
    private bool _seen;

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

    protected override void OnFrame(float seconds)
    {
        bool casts = Object.Get<Animator>()?.StateName() == Show;
        if (casts && !_seen)
        {
            ResourceContainer.Instance.Make("AISplatterItem", "getRingSplatter", Transform.Position);
            AudioManagerArchive.Instance.PlayAt("MAGIC_SHORT", Transform.Position);
        }

        _seen = casts;
    }
}
