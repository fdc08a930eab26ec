/*
 * Holds the form for a single objective and turns its fields into the request that stores, copies
 * or deletes it. The buttons for the player's place only fill in number fields; nothing reaches
 * the server before Send. Send passes the whole form to the manager, which reports the result and
 * calls back if the server refuses. The objective's JSON is edited apart from this, in a dialog
 * that makes its own request.
 */
using System.Globalization;
using System.Numerics;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Protocol.Mysteries;
using Kobura.Stage;

namespace Kobura.Game.Mysteries;

/// <summary>The form for one object of the story.</summary>
public sealed partial class QVR_MainObjectiveListing : Column
{
    private readonly QVRJSONObjective _it;
    private readonly QVR_AllJsons.JSONFullMeta _meta;
    private readonly QVR_PlotCreatorManager _editor;

    public QVR_MainObjectiveListing(QVRJSONObjective it, QVR_AllJsons.JSONFullMeta meta, QVR_PlotCreatorManager editor)
    {
        (_it, _meta, _editor) = (it, meta, editor);
        (Gap, Anchor) = (10f, Engine.Anchor.Fill);
        Build();
    }

    public void OnClick_PlayerCoordinatesPOS() => Fill("p", Avatar.Own(GameState.World)!.Transform.Position);

    public void OnClick_PlayerCoordinatesROT()
    {
        var turn = Angles.FromRotation(Avatar.Own(GameState.World)!.Transform.Rotation);
        // Brings each angle into the range from 0 to below 360: -90 becomes 270, and 360 becomes
        // 0.
        Fill("r", new((turn.X + 360f) % 360f, (turn.Y + 360f) % 360f, (turn.Z + 360f) % 360f));
    }

    /// <summary>
    /// The stored code is Base64 of UTF-8 text. It's decoded here, and the dialog encodes it again
    /// when saving.
    /// </summary>
    public void OnClick_EditJSON() => _editor.World.Interface.Open<QVR_GenericJSONEditDialog>(d =>
        d.setText($"{_it.id}", $"{_it.name} {_it.objective_type}", $"{_it.id}", Encoding.UTF8.GetString(Convert.FromBase64String(_it.json_code)), _editor));

    private void Send(bool isNew = false, bool isGone = false)
    {
        // Only a refusal enables the form again. After a success the manager leaves it for the
        // list.
        Enabled = false;
        // Numbers typed with a comma are sent with a point, "1,5" as "1.5". A choice outside its
        // list is sent as an empty text. Choice 0 of the quests gives index -1 and so means no
        // quest, while choice 1 is the first quest.
        _editor.Send(
        [
            new("chapter", $"{MysteryBook.Instance.Day}"), new("id", $"{_it.id}"), new("objective", _it.objective_type),
            .. _numbers.Select(static n => new ExtraParam(n.Key, n.Value.Text.Replace(',', '.'))),
            new("name", _name.Text), new("chapters", _meta.chapters.jsonChapters.ElementAtOrDefault(_day.Index)?.day_number ?? ""), new("live", _live.Value ? "1" : "0"),
            new("intID", _number.Text), new("resourceItem", _look.Text), new("position", _position.Text),
            new("quest", _editor.Quests.ElementAtOrDefault(_solves.Index - 1)?.quest ?? ""),
            new("kind", QVRJSONStoryQuest.Kinds.ElementAtOrDefault(_kind.Index) ?? ""), new("tells", _tells.Text),
            new("who", MysteryCast.All.ElementAtOrDefault(_who.Index)?.Key ?? ""),
            new("newNotUpdate", isNew ? "1" : "0"), new("deleteConfirm", isGone ? "1" : "0"),
        ], () => Enabled = true);
    }

    private void Fill(string group, Vector3 values)
    {
        foreach (var (axis, value) in (ReadOnlySpan<(string, float)>)[("x", values.X), ("y", values.Y), ("z", values.Z)])
        {
            // The field's key is group and axis together, such as "px" or "rz".
            _numbers[group + axis].Text = value.ToString("F5", CultureInfo.InvariantCulture);
        }
    }
}
