/*
 * Turns stored data into poses and animations. There are two formats: creations of players are
 * read by KeptPose and KeptAnimation, while ready-made ones are clips for MovementBundle, from
 * which a pose is taken at 0. The text of a listing tells which format applies. Null means that
 * nothing usable was found.
 */
using System.Globalization;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Downloads;
using Kobura.Game.UserContent;
using Kobura.Protocol.Creations;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Poses;

/// <summary>Reads poses and animations from the libraries: those of players, and those that come with the game.</summary>
internal static class PoseLibrary
{
    /// <summary>The categories of poses: the server's word and the name for players.</summary>
    public static IReadOnlyList<(string Word, string Name)> Categories { get; } =
        [.. new[] { "Photos", "With friends", "Resting", "Action" }.Select(static c => (c, c))];

    /// <summary>
    /// The ready-made animations are read together at the first request, and their counts are kept.
    /// Their names must differ, since ToDictionary throws on a repeated key.
    /// </summary>
    private static readonly Lazy<Dictionary<string, int>> ReadyMadeFrameCounts = new(static () => ReadyMadeThing.All.Where(static t => t.Kind == "animation")
        .ToDictionary(static t => t.Name, static t => KeptAnimation.Of(MovementBundle.Read(t.Name, Encoding.UTF8.GetBytes(t.Data))!).Frames.Count));

    /// <returns>0 if the number is unknown.</returns>
    public static int FrameCount(ListedCreation listed) =>
        listed.Text == ListedCreation.ReadyMade ? ReadyMadeFrameCounts.Value.GetValueOrDefault(listed.Name)
        : int.TryParse(listed.Text, CultureInfo.InvariantCulture, out int count) && count <= KeptAnimation.MostFrames ? count : 0;

    /// <summary>
    /// An unknown name and an unreadable clip both give null.
    /// </summary>
    public static KeptPose? ReadyMadePose(string name) =>
        ReadyMadeThing.All.FirstOrDefault(t => t.Kind == "pose" && t.Name == name) is { } thing
            && MovementBundle.Read(name, Encoding.UTF8.GetBytes(thing.Data)) is { } clip ? KeptPose.Of(clip, 0f) : null;

    public static KeptPose? Pose(ListedCreation listed, byte[] data) =>
        listed.Text != ListedCreation.ReadyMade ? KeptPose.Read(Encoding.UTF8.GetString(data))
        : MovementBundle.Read(listed.Name, data) is { } clip ? KeptPose.Of(clip, 0f) : null;

    /// <summary>
    /// With just an id there is no listing to tell the format, so the players' format is tried
    /// first and the clip only if that gives null.
    /// </summary>
    public static async Task<KeptPose?> Fetch(string id) => await CreationLibrary.Fetch("pose", id).ConfigureAwait(false) is not { } data ? null
        : KeptPose.Read(Encoding.UTF8.GetString(data)) ?? (MovementBundle.Read(id, data) is { } clip ? KeptPose.Of(clip, 0f) : null);

    /// <summary>
    /// A player's animation is unpacked from the raw bytes, unlike a pose, which is decoded as
    /// UTF-8 text first.
    /// </summary>
    public static KeptAnimation? Animation(ListedCreation listed, byte[] data) =>
        listed.Text != ListedCreation.ReadyMade ? KeptAnimation.Unpack(data)
        : MovementBundle.Read(listed.Name, data) is { } clip ? KeptAnimation.Of(clip) : null;

    /// <summary>
    /// The key joins kind and name, so a listing called "Bow" gives "pose-Bow". The function passed
    /// along fetches the data and returns how to pose the model, or null if the data is missing or
    /// unreadable.
    /// </summary>
    public static PictureSource Picture(World world, string kind, ListedCreation listed) => world.Get<WardrobePictures>().OfPose($"{kind}-{listed.Name}", async () =>
        await CreationLibrary.Fetch(kind, listed.Id.ToString(CultureInfo.InvariantCulture)).ConfigureAwait(false) is { } data && Pose(listed, data) is { } pose
            ? model => pose.Show(model.GetOrAdd<PoseEditor>())
            : null);
}
