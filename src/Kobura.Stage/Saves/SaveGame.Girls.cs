/*
 * Loads and stores the list of girls, which has a file of its own beside the save game document.
 * Loading passes through Merge, which brings the saved list in line with the girls that the
 * GirlRecords sources know. Saving writes at once and shows a notice if the disk refuses.
 */
using Kobura.Engine;

namespace Kobura.Stage.Saves;

public sealed partial class SaveGame
{
    public JSONQuessas openJSONQuessas()
    {
        string file = AllStaticMemberVariable.PATH.getJSONQuessas();
        var saved = Records.TryFromJson<JSONQuessas>(GameState.Storage.ReadText(file));
        // A missing file is normal and just gives an empty list. One that exists but can't be read
        // is renamed first, or the next save would replace it.
        if (saved is null && GameState.Storage.Exists(file))
        {
            World.Log.Warn($"The girls' list can't be read and is kept as {GameState.Storage.RenameDamaged(file)}");
        }

        return Merge(saved ?? new JSONQuessas());
    }

    public void saveJSONQuessas(JSONQuessas girls)
    {
        if (!GameState.Storage.TryWriteText(AllStaticMemberVariable.PATH.getJSONQuessas(), Records.ToJson(girls) + "\n"))
        {
            World.Interface.Notice(SaveFile.DiskRefusalMessage, Roles.Failure);
        }
    }

    public static JSONQuessas Merge(JSONQuessas saved)
    {
        var known = Doors.All<GirlRecords>().SelectMany(static r => r.Read()).ToList();
        // Drops girls that no source knows and keeps the first of those with the same key. The
        // saved order stays, and new girls follow at the end.
        var kept = saved.jsonQuessasList.Where(g => g is not null && known.Exists(k => k.key == g.key)).DistinctBy(static g => g.key).ToList();
        foreach (var girl in known)
        {
            if (kept.Find(g => g.key == girl.key) is { } mine)
            {
                // The spawn comes from the source, not from the save.
                mine.spawn = girl.spawn;
                OldLooks.Renew(mine.outfit, girl.outfit);
            }
            else
            {
                kept.Add(girl);
            }
        }

        return new JSONQuessas { jsonQuessasList = kept };
    }
}
