/*
 * Runs the side menu in which administrators write the story, switching its page between a list
 * and the form for one objective. Adding and the form both go through Send, and the JSON dialog
 * reports straight to OnSaved, so each successful change ends in the same notice, the list and a
 * reload of the progress. While the menu is shown it listens to the map's Placed event to renew
 * the list. The flag _isInside tells list and form apart.
 */
using System.Globalization;
using Kobura.Engine;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Protocol.Mysteries;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;

namespace Kobura.Game.Mysteries;

/// <summary>Lists the story's objects of the day in this map, with a form for each.</summary>
[Screen("write-story")]
public sealed partial class QVR_PlotCreatorManager : SideMenu
{
    private static readonly MenuDoor Entrance = new("write-story", "Write the story", "pencil");

    /// <summary>
    /// Visibility is worked out whenever the row makes its button, so it follows the player's
    /// rights and the active scene of that moment.
    /// </summary>
    [Listed(Order = 46)]
    private static readonly PauseRow PauseMenuButton = new(static pause => new Button(Entrance.Title, () => Open(pause.World, Entrance), icon: Entrance.Icon)
    {
        Name = Entrance.Screen, Visible = AllStaticMemberVariable.IS_ADMIN && pause.World.ActiveScene.Name == QuessaQvrRemake.Name,
    });

    private QVR_AllJsons.JSONFullMeta _meta = new();
    /// <summary>
    /// True while a form is open. Refresh then leaves the page alone, and going back leads to the
    /// list instead of out of the menu.
    /// </summary>
    private bool _isInside;

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    protected override float PanelWidth => 520f;

    protected override bool IsHigh => true;

    private InitStuffForStoryModeQVR Map => World.First<InitStuffForStoryModeQVR>()!;

    /// <summary>
    /// Empty as long as the map has no document.
    /// </summary>
    internal List<QVRJSONStoryQuest> Quests => Map.Document?.quests ?? [];

    public void OnClick_Add(string kind, string name)
    {
        var player = Avatar.Own(World)!.Transform;
        // Only the turn about the vertical axis is taken over, so the new object stands upright
        // however the player is tilted.
        var turn = Angles.FromRotation(player.Rotation);
        (string, float)[] numbers = [("px", player.Position.X), ("py", player.Position.Y), ("pz", player.Position.Z), ("rx", 0f), ("ry", turn.Y), ("rz", 0f)];
        Send(
        [
            new("id", "0"), new("objective", kind), new("chapter", $"{MysteryBook.Instance.Day}"), new("name", name), new("deleteConfirm", ""),
            .. numbers.Select(static n => new ExtraParam(n.Item1, n.Item2.ToString("F3", CultureInfo.InvariantCulture))),
        ], static () => { });
    }

    public void Edit(QVRJSONObjective objective)
    {
        _isInside = true;
        _page.Children.Set([new QVR_MainObjectiveListing(objective, _meta, this)]);
    }

    /// <summary>
    /// The caller's action runs only after a refusal, for instance to enable its form again.
    /// </summary>
    internal void Send(IEnumerable<ExtraParam> fields, Action refused) => WebApi.Ask(this, "updateMainObjective", fields, reply =>
    {
        if (reply.IsOk)
        {
            OnSaved(reply.Message);
            return;
        }

        Interface.Notice(reply.Message.Length > 0 ? reply.Message : ApiReply.GeneralError, Roles.Failure);
        refused();
    });

    internal void OnSaved(string message)
    {
        Interface.Notice(message, Roles.Success);
        AudioManagerArchive.Instance.playImpactReputationGained();
        ShowAll();
        MysteryBook.Instance.LoadProgress(this, Map.initAllInterActionableItems);
    }

    protected override void OnShown()
    {
        base.OnShown();
        // OnHidden has to take this off again, or each showing would add one more Refresh per
        // event.
        Map.Placed += Refresh;
        WebApi.Ask(this, "godMeta", null, reply =>
        {
            // An unreadable reply leaves empty lists, and then "All kinds" is the only choice.
            _meta = Records.TryFromJson<QVR_AllJsons.JSONFullMeta>(reply.Text) ?? new();
            _kinds.Options = ["All kinds", .. _meta.objectiveTypes.jsonObjectiveTypes.Select(static k => k.description)];
        });
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        // The map may already be gone when the menu closes, so unlike elsewhere its absence is
        // allowed here.
        World.First<InitStuffForStoryModeQVR>()?.Placed -= Refresh;
    }

    protected override void OnBack()
    {
        if (_isInside)
        {
            ShowAll();
        }
        else
        {
            base.OnBack();
        }
    }

    private void Refresh()
    {
        // Replacing an open form would throw away what was typed into it.
        if (!_isInside)
        {
            ShowAll();
        }
    }

    private static void TakePicture()
    {
        if (UIOptions.Instance.mainCamera1 is { } view)
        {
            PhoneCameraManager.Instance.TakePicture(view);
        }
    }

    private void Copy()
    {
        // Without a document an empty one is copied.
        Interface.Clipboard.Text = StoryJson.Write(Map.Document ?? new());
        Interface.Notice("Copied", Roles.Success);
    }
}
