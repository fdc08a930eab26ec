using System.Globalization;
using System.Numerics;
using Kobura.Engine;
using Kobura.Game.Places;
using Kobura.Protocol.Texts;
using Kobura.Stage.Saves;

namespace Kobura.Game.Story.Photos;

/// <summary>Something that the phone knows by name. Its first photo goes into the archive.</summary>
/// <param name="Id">Its number in the save game.</param>
/// <param name="Scene">The place where it is.</param>
/// <param name="ObjectName">Its object in that place.</param>
/// <param name="Caption">What players read, and what names the photo.</param>
/// <param name="At">Where it is, with its height above the ground; null if its place has the object anyway.</param>
public sealed record PhotoSpot(string Id, string Scene, string ObjectName, string Caption, Vector3? At)
{
    /// <summary>The names of all their objects begin so.</summary>
    public const string Mark = "InterestingObject_";

    private static readonly Lazy<IReadOnlyList<PhotoSpot>> Table = new(static () =>
        [.. TextTable.Read("photo-spots", "quests").Rows
            .Select(static r => new PhotoSpot(r[0], r[1], Mark + r[2], r[3], r.Cells.Count > 4 && r[4].Length > 0 ? Read(r[4]) : null)
            {
                IsNocturnal = r.Cells is [.., "night"],
            })]);

    public static IReadOnlyList<PhotoSpot> All => Table.Value;

    /// <summary>By day there is nothing to see.</summary>
    public bool IsNocturnal { get; private init; }

    public bool IsThere => !IsNocturnal || SchoolClock.Instance.IsNight;

    public bool IsTaken => SaveGame.Instance.newJSON.jsonPossession.miyanesTakenArchivedPictures.Contains(Id);

    /// <summary>Puts a scene's spots into it that it doesn't have anyway.</summary>
    /// <param name="scene">A map.</param>
    /// <param name="above">Gives the position for one whose height is above the ground.</param>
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
