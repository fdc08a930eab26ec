using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Player;
using Kobura.Game.Poses;
using Kobura.Protocol.Mysteries;

namespace Kobura.Game.Mysteries;

/// <summary>
/// Lets the server's owner write the story: lists all that the day has in the map, with a form for each. What was saved stands in the
/// map at once, for everybody.
/// </summary>
[Screen("write-story")]
public sealed partial class QVR_PlotCreatorManager : SideMenu
{
    private static readonly MenuDoor Way = new("write-story", "Write the story", "pencil");

    [Listed(Order = 46)]
    private static readonly PauseRow InPause = new(static pause => new Button(Way.Title, () => Open(pause.World, Way), icon: Way.Icon)
    { Name = Way.Screen, Visible = AllStaticMemberVariable.IS_ADMIN && pause.World.ActiveScene.Name == QuessaQvrRemake.Name });

    private QVR_AllJsons.JSONFullMeta _meta = new();
    private QVR_MainObjectiveListing? _form;

    protected override string Title => Way.Title;

    protected override string Icon => Way.Icon;

    protected override float PanelWidth => 520f;

    protected override bool IsHigh => true;

    private InitStuffForStoryModeQVR Map => World.First<InitStuffForStoryModeQVR>()!;

    /// <summary>Opens the form of something.</summary>
    public void Edit(QVRJSONObjective objective)
    {
        _form = new QVR_MainObjectiveListing(objective, _meta, this);
        _page.Children.Set([_form]);
    }

    /// <summary>Sends a form.</summary>
    internal void Send(IEnumerable<ExtraParam> fields, Action refused) => WebApi.Ask(this, "updateMainObjective", fields, reply =>
    {
        if (reply.IsOk)
        {
            Saved(reply.Message);
            return;
        }

        Interface.Notice(reply.Message.Length > 0 ? reply.Message : ApiReply.Trouble, Roles.Failure);
        refused();
    });

    /// <summary>Shows the map as it is now.</summary>
    internal void Saved(string message)
    {
        Interface.Notice(message, Roles.Success);
        AudioManagerArchive.Instance.playImpactReputationGained();
        ShowAll();
        Map.initAllInterActionableItems();
    }

    protected override void OnShown()
    {
        base.OnShown();
        Map.Placed += Refresh;
        WebApi.Ask(this, "godMeta", null, reply =>
        {
            _meta = Records.TryFromJson<QVR_AllJsons.JSONFullMeta>(reply.Text) ?? new();
            _kinds.Options = ["All kinds", .. _meta.objectiveTypes.jsonObjectiveTypes.Select(static k => k.description)];
        });
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        World.First<InitStuffForStoryModeQVR>()?.Placed -= Refresh;
    }

    /// <summary>Out of the form first.</summary>
    protected override void OnBack()
    {
        if (_form is null)
        {
            base.OnBack();
        }
        else
        {
            AudioManagerArchive.Instance.playAudioClick();
            ShowAll();
        }
    }

    private void Refresh()
    {
        if (_form is null)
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
        Interface.Clipboard.Text = StoryJson.Write(Map.Document ?? new());
        Interface.Notice("Copied", Roles.Success);
    }
}
