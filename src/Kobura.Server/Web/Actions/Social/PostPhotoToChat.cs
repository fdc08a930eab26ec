/*
 * Posts a reference to a photo, not the picture itself, once the photo, the player's right to chat
 * and the pace have been checked in that order. Each failed check ends the request with a refusal
 * before anything is posted.
 */
using System.Globalization;
using Kobura.Protocol.Creations;
using Kobura.Protocol.Social;
using Kobura.Server.Creations;
using Kobura.Server.Pacing;
using Kobura.Server.Social;

namespace Kobura.Server.Web.Actions;

/// <summary>Shows a photo that everybody may see in the chat of the whole school. Fields: kind, id. Reply: OK.</summary>
public sealed class PostPhotoToChat(CreationStore creations, Chat chat, Pace pace) : WebAction
{
    public override async Task<string> Run(Ask ask)
    {
        var photo = await creations.Visible(ask.Player, ask.Kind(), ask.CreationId()).ConfigureAwait(false);
        // The kind comes from the request, so a visible creation may be of another kind, or
        // visible to this player without being public.
        if (photo.Kind != "photo" || photo.State != CreationState.Public)
        {
            throw new Refusal("Show it to others first");
        }

        if (!ask.Player.MayChat)
        {
            throw new Refusal("You have been banned from Free Chat");
        }

        // The key holds the player's number, so each player has a separate allowance.
        if (!pace.Allows($"photo in chat {ask.Player.Id}", 2, 1, TimeSpan.FromMinutes(1)))
        {
            throw new Refusal("Wait a moment, then try it again");
        }

        await chat.Post(ask.Player.Id, $"{ChatStyles.Photo}†{photo.Id.ToString(CultureInfo.InvariantCulture)}").ConfigureAwait(false);
        return Reply.Ok();
    }
}
