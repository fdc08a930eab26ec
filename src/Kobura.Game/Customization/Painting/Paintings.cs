/*
 * Stores paintings and turns the names in a look into pictures. A name starting with a digit
 * belongs to the online folder, others to the local one, and several names can be joined by a
 * separator. PutOn replaces the names in a record with those available here, adding the file time
 * to local ones; Reader strips that time again and returns a function that loads the picture. The
 * static methods read, write and list files for the paint page and similar callers.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.UserContent;
using Kobura.Protocol.Looks;
using Kobura.Stage;
using Kobura.Stage.People;
using Kobura.Stage.Saves;

namespace Kobura.Game.Customization.Painting;

/// <summary>Looks contain a number for paintings on the server, and a file name for those on this machine.</summary>
public sealed class Paintings : WorldSystem
{
    private const string Folder = "paintings", OnlineFolder = "paintings-online";

    [Listed]
    private static readonly PaintingReader Known = new(static (world, part, name) => world.Get<Paintings>().Reader(part, name));

    [Listed]
    private static readonly KeptFiles[] Files = [new(Folder), new(OnlineFolder, Place: ServerFiles.Shared)];

    // Stands between the name of a painting and the time of its last change, so that a look changes with the painting.
    private const char Version = '@';

    private SharedFiles? _online;

    private SharedFiles Online => _online ??= new(World, "texture", OnlineFolder);

    /// <summary>
    /// The last write in the chain. It starts out completed, so the first opening or save doesn't
    /// wait.
    /// </summary>
    internal Task Saved { get; set; } = Task.CompletedTask;

    /// <summary>
    /// Null while no game is running; Reader then gives no picture and local names count as
    /// unavailable.
    /// </summary>
    private static PrivateStorage? Storage => GameState.IsRunning ? GameState.Storage : null;

    internal Look PutOn(Look look, EquippedKoburaTransfer record) => look with
    {
        ClothesPainting = AvailableName(record, PaintedPart.Clothes),
        EyePainting = AvailableName(record, PaintedPart.Eyes),
        HairPainting = AvailableName(record, PaintedPart.Hair),
    };

    internal IEnumerable<Wait> Fetch(EquippedKoburaTransfer record, Func<bool> isWorn) => Online.Fetch(OnlineNamesIn(record), isWorn);

    /// <param name="isOwn">Whether the player made the painting and may continue it.</param>
    public void Keep(long id, byte[] file, bool isOwn)
    {
        string name = id.ToString(CultureInfo.InvariantCulture);
        Online.Keep(name, file);
        if (isOwn)
        {
            // An empty marker file beside the painting, which ReadOwn looks for before it opens a
            // numbered painting.
            Online.Keep(name + SharedFiles.OwnSuffix, []);
        }
    }

    /// <summary>Leaves out paintings that later ones cover completely.</summary>
    public string CombineNames(string worn, string more)
    {
        var (all, covered) = (new List<string>(), new HashSet<ClothMaterial>());
        // Goes from the newest to the oldest, with the added painting on top even if it was worn
        // before. If C paints materials 1 and 2, B paints 1 and A paints 3, then A and C remain.
        foreach (string name in WornNames(worn).Where(n => n != more).Append(more).Reverse())
        {
            // Count visits all materials and so marks them as covered; Any would stop at the first
            // new one. Names without a readable file drop out here too.
            if (AvailableName(name) is { Length: > 0 } file && Reader(PaintedPart.Clothes, file)() is { } painting && ClothMaterial.PaintedIn(painting).Count(covered.Add) > 0)
            {
                all.Insert(0, name);
            }
        }

        return string.Join(ClothMaterials.PaintingSeparator, all);
    }

    /// <summary>The function can run on any thread. It gives null if the file is missing or damaged.</summary>
    public Func<Picture?> Reader(PaintedPart part, string name)
    {
        // Only clothes have several materials. Invalid looks can name several paintings for eyes or hair; their wearers must still appear.
        name = part == PaintedPart.Clothes ? name : name[(name.LastIndexOf(ClothMaterials.PaintingSeparator) + 1)..];
        if (Prints.Has(name))
        {
            return () => Prints.Paint(name, part);
        }

        if (name.Contains(ClothMaterials.PaintingSeparator))
        {
            // The split names contain no separator, so this recursion goes one level deep.
            var all = WornNames(name).Select(one => Reader(part, one)).ToList();
            return () => ClothMaterial.Join(all.Select(static read => read()).OfType<Picture>());
        }

        // Storage and path are settled now, on the caller's thread; the returned function merely
        // reads and decodes. The name "a@ff" leads to the file "a".
        var (storage, path) = (Storage, PathOf(name.Split(Version)[0]));
        return () => storage?.ReadBytes(path) is { } file && PictureFiles.Decode(file) is { } picture ? Fit(picture, part) : null;
    }

    /// <summary>
    /// Newest first: the date in the name has a fixed width, so ordinal order within a part is the
    /// order of time.
    /// </summary>
    public static IReadOnlyList<string> LocalNames(PaintedPart part) => [.. GameState.Storage.Files(Folder, part.Slot + "-*").OrderDescending(StringComparer.Ordinal)];

    /// <summary>
    /// The slot in front tells the part, and eight random hex digits keep apart two paintings begun
    /// in the same second.
    /// </summary>
    public static string NewName(PaintedPart part) => $"{part.Slot}-{DateTime.Now:yyyyMMdd-HHmmss}-{Guid.NewGuid().ToString("N")[..8]}";

    /// <summary>
    /// Reads the 15 characters after the first hyphen, 8 for the day, a hyphen and 6 for the time.
    /// Gives the default date if they don't parse, but throws if the name is shorter.
    /// </summary>
    public static DateTime StartDateOf(string name) =>
        DateTime.TryParseExact(name.Split('-', 2)[1][..15], "yyyyMMdd-HHmmss", CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal, out var date) ? date : default;

    /// <summary>
    /// Null for an empty name and for numbered paintings without the own marker, which keeps other
    /// players' paintings from being continued.
    /// </summary>
    public static byte[]? ReadOwn(string name) =>
        name.Length > 0 && (!SharedFiles.IsNumber(name) || GameState.Storage.Exists(PathOf(name + SharedFiles.OwnSuffix))) ? GameState.Storage.ReadBytes(PathOf(name)) : null;

    public static bool Save(string name, Picture picture) => GameState.Storage.TryWriteBytes(PathOf(name), PictureFiles.EncodePng(picture));

    public static void Delete(string name) => GameState.Storage.Delete(PathOf(name));

    /// <summary>
    /// A picture that already fits is returned itself, not as a copy.
    /// </summary>
    public static Picture Fit(Picture picture, PaintedPart part) =>
        (picture.Width, picture.Height) == (part.Width, part.Height) ? picture : PictureFiles.Resize(picture, part.Width, part.Height);

    internal static IEnumerable<string> OnlineNamesIn(EquippedKoburaTransfer record) =>
        PaintedPart.All.SelectMany(p => record.STREAMING_TEXTURE_ASSET.IdOf(p).Split(ClothMaterials.PaintingSeparator)).Where(SharedFiles.IsNumber);

    /// <summary>Invalid looks can name more paintings than there are materials.</summary>
    private static IEnumerable<string> WornNames(string worn) => worn.Split(ClothMaterials.PaintingSeparator).TakeLast(ClothMaterials.All.Count);

    /// <summary>
    /// The name must not be empty, since its first character picks the folder.
    /// </summary>
    private static string PathOf(string name) => char.IsDigit(name[0]) ? SharedFiles.PathOf(OnlineFolder, name) : $"{Folder}/{name}";

    private string AvailableName(EquippedKoburaTransfer record, PaintedPart part)
    {
        string name = record.STREAMING_TEXTURE_ASSET.IdOf(part);
        // A print counts if no painting is named and the item's type matches the slot.
        if (name.Length == 0 && Wearables.Find(record[part.PrintSlot]) is { } print && print.type == part.PrintSlot)
        {
            return print.key;
        }

        return string.Join(ClothMaterials.PaintingSeparator, name.Split(ClothMaterials.PaintingSeparator).Select(AvailableName).Where(static one => one.Length > 0));
    }

    private string AvailableName(string name) => SharedFiles.IsNumber(name) ? Online.IsShown(name) ? name : ""
        : PrivateStorage.IsSafeName(name) && Storage is { } storage && storage.Exists(PathOf(name))
            ? $"{name}{Version}{File.GetLastWriteTimeUtc(storage.FullPath(PathOf(name))).Ticks:x}" : "";
}
