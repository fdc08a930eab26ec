using Kobura.Engine;
using Kobura.Game.UserContent;
using Kobura.Stage;
using Kobura.Stage.Interface;
using Kobura.Stage.Saves;

namespace Kobura.Game.Poses;

/// <summary>Photos that players show each other, by their numbers on the server.</summary>
public sealed class SharedPhotos : WorldSystem
{
    private const string Folder = "photos-online";
    private const int SmallSide = 256;

    [Listed]
    private static readonly KeptFiles[] Kept = [new(Folder, Place: ServerFiles.Shared)];

    private SharedFiles? _files;

    private SharedFiles Files => _files ??= new(World, "photo", Folder);

    /// <summary>One of them in its whole size, as long as the server shows it to this player.</summary>
    public PictureSource Whole(string id) => new("photo-whole-" + id, () => Files.Find(id)) { CanGo = true };

    /// <summary>The same for far viewers.</summary>
    public PictureSource Small(string id) => Whole(id) with { Key = "photo-small-" + id, LongestSide = SmallSide };

    /// <summary>Asks the server again whether it shows one to this player. If not, it is forgotten, and the function called.</summary>
    public IEnumerable<Wait> Check(string id, Action gone)
    {
        yield return Wait.Run(Files.Fetch([id], static () => true));
        if (!Files.IsShown(id))
        {
            World.Get<PictureCache>().Forget(Whole(id));
            World.Get<PictureCache>().Forget(Small(id));
            gone();
        }
    }
}
