using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Saves;

namespace Kobura.Game.Interactions;

/// <summary>Casts spells that take some time. Another action or a knock-out cancels the spell.</summary>
[PartOf(Home.Avatar)]
public sealed class Casting : AvatarPart
{
    private static readonly Engagement Kind = new("casts", Bars.Hands | Bars.Posture | Bars.Spells, Bars.Hands | Bars.Posture | Bars.Spells)
    {
        Refusal = "You are casting a spell",
    };

    private const string CastState = "SpellCast";

    private Routine? _cast;
    private string _gesture = "";
    private bool _wasCasting;

    public bool BreakOff(string gesture)
    {
        if (!Engagements.Does(Kind) || gesture != _gesture)
        {
            return false;
        }

        Engagements.End(Kind);
        return true;
    }

    /// <param name="gesture">Movement of the caster; empty for the usual one with light and sound.</param>
    public void Begin(float seconds, Action done, string gesture = "")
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
                _gesture = gesture;
                Move(on: true);
                _cast = StartRoutine(Cast());
            },
            Ends = () =>
            {
                Move(on: false);
                if (_cast is not null)
                {
                    _cast.Stop();
                    _cast = null;
                    Tell("You can't do this anymore");
                }
            },
        });

        void Move(bool on)
        {
            if (gesture.Length > 0)
            {
                Body.setSpecialAnimationState(gesture, on);
            }
            else if (on)
            {
                Body.spellCast();
            }
            else
            {
                Body.spellCastStop();
            }
        }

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
        bool casts = Object.Get<Animator>()?.StateName() == CastState;
        if (casts && !_wasCasting)
        {
            ResourceContainer.Instance.Make("AISplatterItem", "getRingSplatter", Transform.Position);
            AudioManagerArchive.Instance.PlayAt("MAGIC_SHORT", Transform.Position);
        }

        _wasCasting = casts;
    }
}
