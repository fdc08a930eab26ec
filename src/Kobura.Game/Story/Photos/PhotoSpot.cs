using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Protocol.Texts;
using Kobura.Stage.Saves;

namespace Kobura.Game.Story.Photos;

/// <param name="Id">Number in the save game; empty for things outside of the archive.</param>
/// <param name="At">Position, with the height above the ground; null if the scene has the object already.</param>
public sealed record PhotoSpot(string Id, string Scene, string ObjectName, string Caption, Vector3? At)
{
    public const string NamePrefix = "InterestingObject_";

    private static readonly Lazy<IReadOnlyList<PhotoSpot>> Table = new(static () =>
        [.. TextTable.Read("photo-spots", "quests").Rows
            .Select(static r => new PhotoSpot(r[0], r[1], NamePrefix + r[2], r[3], r.Cells.Count > 4 && r[4].Length > 0 ? Read(r[4]) : null)
            {
                IsNocturnal = r.Cells is [.., "night"],
            })]);

    public static IReadOnlyList<PhotoSpot> All => Table.Value;

    public bool IsNocturnal { get; private init; }

    public bool IsThere => !IsNocturnal || SchoolClock.Instance.IsNight;

    public bool IsTaken => SaveGame.Instance.newJSON.jsonPossession.miyanesTakenArchivedPictures.Contains(Id);

    /// <param name="above">Converts a position with a height above the ground into one in the world.</param>
    public static void AddTo(Scene scene, Func<Vector3, Vector3> above)
    {
        foreach (var spot in All.Where(s => s.Scene == scene.Name && s.At is not null))
        {
            scene.Add(spot.ObjectName, above(spot.At!.Value));
        }
    }

    private static Vector3 Read(string text) =>
        text.Split(' ').Select(static n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray() is [var x, var y, var z]
            ? new Vector3(x, y, z)
            : throw new FormatException($"\"{text}\" is no position");
}
