/*
 * Lists shared creations of the kind "photo" and passes the number of the chosen one to the
 * callback Hang. Content builds the page, turns it to everybody's photos and returns it; the page
 * calls Apply when a photo is chosen. Hang does nothing by default, so the opener has to set it.
 */
using Kobura.Engine;
using Kobura.Game.UserContent;
using Kobura.Protocol.Creations;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

[Screen("frame-photo")]
public sealed class FrameMenu : SideMenu
{
    /// <summary>Called with the photo's number; set before the screen opens.</summary>
    public Action<long> Hang { get; set; } = static _ => { };

    protected override string Title => "A photo for the frame";

    protected override string Icon => "picture";

    protected override Widget Content()
    {
        var page = new CreationsPage(this, "photo", "picture", "", "Hang it up")
        {
            Apply = (photo, _) =>
            {
                // A photo in any other state never reaches Hang; the player gets a notice instead.
                if (photo.State == CreationState.Public)
                {
                    Hang(photo.Id);
                }
                else
                {
                    Interface.Notice("Only photos that everybody may see can hang here", Roles.Failure);
                }

                // Also true after a refusal, so the page gets the same answer in both cases.
                return true;
            },
            HasPictureData = true,
            EmptyText = "Choose a photo of your album to keep it online. There you can show it to others.",
            IsShared = true,
            HasWidePictures = true,
            Anchor = Anchor.Fill,
        };
        page.ShowEverybodys();
        return new Widget { Children = { page } };
    }
}
