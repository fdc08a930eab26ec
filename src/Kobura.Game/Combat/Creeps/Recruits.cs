/*
 * Twice a second, gives a Recruit to each student who follows this avatar and has none yet.
 * Recruit asks the same Follows method whether to stay, so both agree on when the fighting help
 * begins and ends.
 */
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Npc;
using Kobura.Game.Player;
using Kobura.Stage;

namespace Kobura.Game.Combat;

[PartOf(Home.OwnAvatar)]
public sealed class Recruits : Component
{
    private const float CheckSeconds = 0.5f;

    private float _secondsToCheck;

    protected override void OnFrame(float seconds)
    {
        _secondsToCheck -= seconds;
        if (_secondsToCheck > 0f)
        {
            return;
        }

        _secondsToCheck = CheckSeconds;
        foreach (var it in World.Live<Mind>())
        {
            if (it.Object.Get<Recruit>() is null && Follows(it.Object))
            {
                // Leader is set while adding, as Recruit reads it in its first check without
                // testing for null.
                it.Object.Add<Recruit>(r => r.Leader = Object);
            }
        }
    }

    internal bool Follows(SceneObject who) => Engagements.Of(who).Find(Favours.Follows)?.With == Object;
}
