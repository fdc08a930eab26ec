/*
 * Turns the id of a shared photo into what stands in the chat: a plain button when previews are
 * switched off, otherwise a tile with the fetched picture. Both lead to Look, which opens the
 * photo in PhotoView.
 */
using Kobura.Engine;
using Kobura.Game.Social;
using Kobura.Game.UserContent;
using Kobura.Protocol.Social;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

internal static class PhotoPosts
{
    private const float PhotoHeight = 150f;

    [Listed]
    private static readonly ChatPost InChat = new(ChatStyles.Photo, static (chat, id) => !SaveGame.Instance.newJSON.jsonConfig.IMG_PREVIEW
        ? new Button("Look at a photo", () => Look(chat, id), Roles.Button, "picture") { Name = "photo " + id }
        : new Button("", () => Look(chat, id), Roles.Tile)
        {
            Name = "photo " + id,
            Padding = 4f,
            Children =
            {
                new FetchedPicture(new PictureSource($"photo-post-{id}", () => CreationLibrary.FetchPicture("photo", id)) { CanBeWithdrawn = true }, "picture")
                {
                    Height = PhotoHeight, Fit = Fit.Cover, Radius = 10f,
                },
            },
        });

    private static void Look(GlobalChatManager chat, string id)
    {
        // Noting the id here makes the report offered in messages mean this photo.
        PhotoReports.Saw(id);
        chat.Interface.Open<PhotoView>(view =>
        {
            view.Photos = [("Photo", chat.World.Get<SharedPhotos>().Whole(id))];
            // The view holds a single photo, so the index is ignored, and as no pressed button is
            // handed over, Ask gets a new widget.
            view.Actions = [("Report it", "flag", _ => PhotoReports.Ask(chat, id, new Widget()))];
        });
    }
}
