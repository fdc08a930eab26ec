using Kobura.Game.Foundation;
using Kobura.Game.Resources.Saves;
using Kobura.Protocol.Texts;

namespace Kobura.Game.Story.Photos;

/// <summary>Something that the phone knows by name. Its first photo goes into the archive.</summary>
/// <param name="Id">Its number in the save game.</param>
/// <param name="Scene">The place where it is.</param>
/// <param name="ObjectName">Its object in that place.</param>
/// <param name="Caption">What players read, and what names the photo.</param>
public sealed record PhotoSpot(string Id, string Scene, string ObjectName, string Caption)
{
    private static readonly Lazy<IReadOnlyList<PhotoSpot>> Table = new(static () =>
        [.. TextTable.Read("photo-spots", "quests").Rows.Select(static r => new PhotoSpot(r[0], r[1], "InterestingObject_" + r[2], r[3]))]);

    public static IReadOnlyList<PhotoSpot> All => Table.Value;

    public bool IsTaken => SaveGame.Instance.newJSON.jsonPossession.miyanesTakenArchivedPictures.Contains(Id);
}
