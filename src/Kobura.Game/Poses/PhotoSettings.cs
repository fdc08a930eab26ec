/*
 * Adds two rows to the Game settings, and both ask the player before they destroy anything. One
 * resets the spots of the photo hunt, the other deletes the photos of the album and tells how many
 * could not be deleted.
 */
using Kobura.Engine;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

internal static class PhotoSettings
{
    [Listed]
    private static readonly SettingsRows Rows = new("Game", static page =>
    {
        page.AddHeading("Photos");
        page.Children.Add(new Button("Delete all photos", () => AskToDelete(page.Keeper.World), Roles.Button, "trash") { Name = "delete-photos" });
        page.Children.Add(new Button("Begin the photo hunt anew", () => BeginAnew(page.Keeper.World), Roles.Button, "refresh") { Name = "reset-hunt" });
    });

    private static void BeginAnew(World world)
    {
        world.Interface.Ask("Begin the photo hunt anew?", "Nothing counts as photographed any more. Your photos stay.", "Begin anew", () =>
        {
            SaveGame.Instance.resetTakenPictures();
            AudioManagerArchive.Instance.playAudioSucess();
            world.Interface.Notice("There is everything to find again", Roles.Success);
        }, "Cancel", destroys: true);
    }

    private static void AskToDelete(World world)
    {
        // This count serves the test and the text of the question. The result is judged by what
        // DeleteAll returns, not by this number.
        int all = PhotoAlbum.All.Count;
        if (all == 0)
        {
            world.Interface.Notice("No photos yet");
            return;
        }

        world.Interface.Ask("Delete all photos?", $"Photos in your album: {all}. They can't be brought back. Those online stay.", "Delete", () =>
        {
            // The returned number is what stayed: with 12 photos of which 2 are open elsewhere it
            // is 2, and the notice is shown as a failure.
            int left = PhotoAlbum.DeleteAll();
            AudioManagerArchive.Instance.playImpactReputationLost();
            world.Interface.Notice(
                left == 0 ? "Your album is empty now" : $"Photos that another program has open, and that stay: {left}",
                left == 0 ? Roles.Success : Roles.Failure);
        }, "Keep", destroys: true);
    }
}
