using Kobura.Server.Creations;
using Kobura.Server.Pacing;

namespace Kobura.Server.Web.Actions;

/// <summary>Likes it, or no longer. Fields: kind, id. Reply: OK†1 or 0.</summary>
public sealed class LikeCreation(CreationStore creations, Pace pace) : WebAction
{
    /// <summary>Of new players in one network, in a day: accounts made for it lift nothing to the top of a list.</summary>
    private const int MostOfNew = 10;

    public override async Task<string> Run(Ask ask)
    {
        long id = ask.CreationId();
        bool likes = await creations.ToggleLike(ask.Player, ask.Kind(), id).ConfigureAwait(false);
        return !likes || ask.Player.Verified || pace.Allows($"like {id} {ask.Address}", MostOfNew, MostOfNew, TimeSpan.FromDays(1))
            ? Reply.Ok(likes ? "1" : "0")
            : throw new Refusal("Many new players near you like this. Try it again tomorrow");
    }
}
