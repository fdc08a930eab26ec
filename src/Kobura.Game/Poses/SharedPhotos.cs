/*
 * Supplies shared photos as whole and small pictures and checks whether one may still be seen.
 * Both sizes come from the same file under different keys. Check fetches the photo first and, if
 * it is no longer shown, forgets both pictures before it calls gone.
 */
using Kobura.Engine;
using Kobura.Game.UserContent;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

public sealed class SharedPhotos : WorldSystem
{
    private const string Folder = "photos-online";

    private const int SmallSidePixels = 256;

    [Listed]
    private static readonly KeptFiles[] Kept = [new(Folder, Place: ServerFiles.Shared)];

    private SharedFiles? _files;

    /// <summary>
    /// Made on first use, since a field initialiser cannot reach World.
    /// </summary>
    private SharedFiles Files => _files ??= new(World, "photo", Folder);

    public PictureSource Whole(string id) => new("photo-whole-" + id, () => Files.Find(id)) { CanBeWithdrawn = true };

    public PictureSource Small(string id) => Whole(id) with { Key = "photo-small-" + id, MostSidePixels = SmallSidePixels };

    /// <param name="gone">Called if the player may no longer see the photo.</param>
    public IEnumerable<Wait> Check(string id, Action gone)
    {
        yield return Wait.Run(Files.Fetch([id], static () => true));
        if (!Files.IsShown(id))
        {
            // Each size has its own key and must be forgotten separately.
            World.Get<PictureCache>().Forget(Whole(id));
            World.Get<PictureCache>().Forget(Small(id));
            gone();
        }
    }
}
