using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Player;
using Kobura.Game.Resources.Registry;
using Kobura.Game.Things;

namespace Kobura.Game.Interactions;

/// <summary>Somebody whom a dragon's fire has met hops from foot to foot for a moment, and everybody sees it.</summary>
[PartOf(Home.OwnAvatar)]
public sealed class HotFeet : AvatarPart
{
    private const float Lasts = 4f;

    private static readonly Engagement Kind = new("hops about", Bars.Walking | Bars.Posture | Bars.Hands, Bars.Walking | Bars.Posture) { Yields = static () => false, Refusal = "Hot, hot, hot!" };

    internal void Begin()
    {
        if (Object.Get<Protection>() is { ScaresDragons: true })
        {
            Tell("The dragon has respect for your scepter");
        }
        else if (Engagements.Can(Kind.Needs) && Engagements.Begin(Kind with { Begins = () => StartRoutine(Hop()), Ends = Body.doSET_RESET_POSE }))
        {
            Tell("A little dragon has sneezed at you");
        }
    }

    private IEnumerable<Wait> Hop()
    {
        Body.m_Animator?.Play("hot-feet");
        var smoke = ResourceContainer.Instance.Make("AISplatterItem", "getSmoke", parent: Transform);
        smoke?.Add<Passing>(static p => p.Seconds = Lasts);
        yield return Wait.Seconds(Lasts);
        Engagements.End(Kind);
    }
}
