/*
 * Shows the story's people and lets the user upload the own avatar's clothes as an outfit for one
 * of them. Choosing a person loads the outfits and the customization entries, and each change on
 * the server loads them again. Upload and preview both go through TakePicture, which dresses a
 * temporary model, photographs it and hands the picture to a callback. Apply works the other way:
 * it downloads outfits and writes them into the local save. Requests run as routines, so the
 * chosen person may change while one waits.
 */
using System.Globalization;
using System.Numerics;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Customization;
using Kobura.Game.Customization.Dressing;
using Kobura.Game.Poses;
using Kobura.Game.UserContent;
using Kobura.Protocol.Creations;
using Kobura.Protocol.Mysteries;
using Kobura.Stage;
using Kobura.Stage.Audio;
using Kobura.Stage.Interface;
using Kobura.Stage.People;
using Kobura.Stage.Saves;
using static Kobura.Protocol.Mysteries.QVR_NPC_Jsons;

namespace Kobura.Game.Mysteries;

/// <summary>Lets administrators give the clothes of their own avatar to the story's people.</summary>
[Screen("story-clothes")]
public sealed partial class QVR_AI_NPC_Manager : SideMenu
{
    internal static readonly MenuDoor Entrance = new("story-clothes", "Clothes of the story", "shirt");

    /// <summary>
    /// After this time the picture is taken even if clothes are still missing.
    /// </summary>
    private const double MostClothesWaitSeconds = 4d;

    private static readonly Portrait.Framing PictureFraming = new(456, 252, 1.7f, 1.05f) { Background = Color.FromHex("#B9B9B9"), AroundDegrees = 12f };

    /// <summary>
    /// Where the temporary model stands while its picture is taken.
    /// </summary>
    private static readonly Vector3 Studio = new(80f, -300f, 0f);

    private IReadOnlyList<JSONQVRNPC> _people = [];
    private IReadOnlyList<JSONQVRNPCPreview> _outfits = [];
    private IReadOnlyList<JSONQVRCustomizationNPC> _choices = [];
    /// <summary>
    /// Null while no person is chosen; going back then leaves the menu instead of the person.
    /// </summary>
    private JSONQVRNPC? _who;
    private IReadOnlyList<ListedCreation> _poses = [];
    private Texture? _preview;
    /// <summary>
    /// True while TakePicture runs, so that upload and preview can't start a second model in the
    /// same place.
    /// </summary>
    private bool _isBusy;

    protected override string Title => Entrance.Title;

    protected override string Icon => Entrance.Icon;

    protected override bool IsHigh => true;

    public void OnClick_Upload()
    {
        if (!_isBusy && _who is { } who)
        {
            var worn = SaveGame.Instance.getKoburasEquipment();
            string look = Convert.ToBase64String(Encoding.UTF8.GetBytes(Records.ToJson(worn))), pose = Pose is { } chosen ? chosen.Id.ToString(CultureInfo.InvariantCulture) : "";
            // The clothes are read once, so the picture shows the same look that is uploaded as
            // Base64 of its JSON. No pose is sent as an empty id, and a failed picture as an empty
            // preview.
            StartRoutine(TakePicture(EquippedKoburaTransfer.Of(worn), picture =>
            {
                _preview = null;
                Change("upload_QVR_NPC",
                [
                    new("npc_key", who.npc_key), new("pose_id", pose), new("outfit_name", _name.Text), new("base64_content", look),
                    new("base64_preview", picture is null ? "" : Convert.ToBase64String(PictureFiles.EncodeJpeg(picture, 90))),
                ]);
            }));
        }
    }

    public void OnClick_Preview()
    {
        if (!_isBusy)
        {
            StartRoutine(TakePicture(EquippedKoburaTransfer.Of(SaveGame.Instance.getKoburasEquipment()), picture =>
            {
                // Stays on this screen; nothing is sent to the server.
                _preview = picture is null ? null : new Texture(picture, "preview");
                ShowPage();
            }));
        }
    }

    public void OnClick_Apply() => Interface.Ask(
        "Copy these clothes to your classmates?", "Your classmates will wear in your own game what they wear in the story. What they wear now is lost.",
        "Copy them", () => StartRoutine(Apply(_position.Index)), "Keep it", destroys: true);

    protected override void OnShown()
    {
        base.OnShown();
        LoadPeople();
        StartRoutine(LoadPoses());
    }

    protected override void OnBack()
    {
        if (_who is null)
        {
            base.OnBack();
        }
        else
        {
            _who = null;
            ShowPage();
        }
    }

    /// <summary>
    /// Option 0 is "No pose", so option 1 is _poses[0]. For option 0 the index is -1, which gives
    /// null.
    /// </summary>
    private ListedCreation? Pose => _poses.ElementAtOrDefault(_pose.Index - 1);

    private void LoadPeople() => WebApi.Ask(this, "getAll_QVR_NPCs", null, reply =>
    {
        // A reply that can't be read leaves an empty list.
        _people = Records.TryFromJson<JSONQVRNPCs>(reply.Text)?.jsonQVRNPCs ?? [];
        ShowPage();
    });

    private IEnumerable<Wait> LoadPoses()
    {
        var asked = new CreationLibrary(this, "pose").List(new CreationFilter(CreationShelf.Public, "", CreationOrder.Rating), 0);
        yield return Wait.For(asked);
        _poses = asked.IsCompletedSuccessfully ? asked.Result?.Rows ?? [] : [];
        // Has to keep the order of _poses, since Pose counts on it. If loading failed, just "No
        // pose" remains.
        _pose.Options = ["No pose", .. _poses.Select(static p => p.Name)];
    }

    private void Move(JSONQVRNPC who, int place) => WebApi.Ask(this, "changePosOFNPCsParent", [new("id", $"{who.ID}"), new("position", $"{place}")], reply =>
    {
        Interface.Notice(reply.Message.Length > 0 ? reply.Message : ApiReply.GeneralError, reply.IsOk ? Roles.Success : Roles.Failure);
        // Also after a failure, so that the list shows the order that the server really has.
        LoadPeople();
    });

    private IEnumerable<Wait> TakePicture(EquippedKoburaTransfer worn, Action<Picture?> done)
    {
        _isBusy = true;
        ShowPage();
        KeptPose? pose = null;
        if (Pose is { } chosen)
        {
            var data = CreationLibrary.Fetch("pose", chosen.Id.ToString(CultureInfo.InvariantCulture));
            yield return Wait.For(data);
            // If the pose can't be loaded, the picture is taken without it.
            pose = data is { IsCompletedSuccessfully: true, Result: { } file } ? PoseLibrary.Pose(chosen, file) : null;
        }

        var model = World.Create("Model");
        model.Transform.Position = Studio;
        var person = model.Dress(worn);
        // Stops the animation, so that the person holds still for the picture.
        person.Object.Get<Animator>()!.Speed = 0f;
        pose?.Show(model.GetOrAdd<PoseEditor>());
        double end = World.Time.RealNow + MostClothesWaitSeconds;
        // Waits until the person is visible and the clothes are ready, but no longer than the
        // limit, so a missing file can't block the screen.
        yield return Wait.Until(() => World.Time.RealNow > end || (person.IsLookVisible && model.Get<Worn>()!.IsReady));
        Picture? taken = null;
        yield return Wait.Run(Portrait.Take(person, PictureFraming, picture => taken = picture));
        model.Destroy();
        // Reset before the callback, so that the page it draws already finds the screen free.
        _isBusy = false;
        done(taken);
    }

    private void Choose(JSONQVRNPC who)
    {
        (_who, _outfits, _preview) = (who, [], null);
        // Drawn once with empty outfits, so that those of the person before don't show while the
        // new ones load.
        ShowPage();
        StartRoutine(Load(who));
    }

    private IEnumerable<Wait> Load(JSONQVRNPC who)
    {
        var outfits = WebApi.Ask("getAll_QVR_NPCs_Outfits", [new("npc_id", who.ID.ToString(CultureInfo.InvariantCulture))]);
        // Both requests are under way before the first wait, so they take as long as the slower
        // one and not the sum.
        var choices = WebApi.Ask("loadQVRNPCsCustomizations");
        yield return Wait.For(outfits);
        yield return Wait.For(choices);
        // The user may have gone back or chosen somebody else in the meantime; late replies are
        // dropped then.
        if (_who == who)
        {
            _outfits = Records.TryFromJson<JSONQVRNPCPreviews>(outfits.Result.Text)?.jsonQVRNPCPreviews ?? [];
            _choices = Records.TryFromJson<JSONQVRCustomizationNPCs>(choices.Result.Text)?.jsonNPCsCs ?? [];
            ShowPage();
        }
    }

    private void Change(string action, IEnumerable<ExtraParam> fields) => WebApi.Ask(this, action, fields, reply =>
    {
        ShowResult(reply);
        // Reloads after a failure too, so the page shows what the server has.
        if (_who is { } who)
        {
            StartRoutine(Load(who));
        }
    });

    private void ShowResult(ApiReply reply)
    {
        Interface.Notice(reply.Message.Length > 0 ? reply.Message : ApiReply.GeneralError, reply.IsOk ? Roles.Success : Roles.Failure);
        if (reply.IsOk)
        {
            AudioManagerArchive.Instance.playImpactReputationGained();
            World.First<InitStuffForStoryModeQVR>()?.initAllInterActionableItems();
        }
    }

    /// <summary>
    /// An entry may carry the person's name or key; if several match, the last one counts.
    /// </summary>
    private JSONQVRCustomizationNPC? ChoiceFor(JSONQVRNPC who) => _choices.LastOrDefault(c => c.npc_name == who.npc_name || c.npc_name == who.npc_key);

    private IEnumerable<Wait> SetOutfit(JSONQVRNPC who, int outfit, bool isOn)
    {
        // Without an entry for this person, an empty one is added first. That request carries no
        // name, so the new entry is found in the reloaded list as the last one with an empty name,
        // and the update below fills it in.
        if (ChoiceFor(who) is not { } choice)
        {
            yield return Wait.For(WebApi.Ask("addNPCCustomizationEntry"));
            var told = WebApi.Ask("loadQVRNPCsCustomizations");
            yield return Wait.For(told);
            _choices = Records.TryFromJson<JSONQVRCustomizationNPCs>(told.Result.Text)?.jsonNPCsCs ?? [];
            choice = _choices.LastOrDefault(static c => c.npc_name.Length == 0) ?? new();
        }

        Change("updateNPCCustomizationEntry",
            [new("id", $"{choice.id}"), new("inputFieldNPCName", who.npc_name), new("inputFieldGlobalId", $"{outfit}"), new("toggleIsOn", isOn ? "1" : "0")]);
    }

    private IEnumerable<Wait> Apply(int position)
    {
        // ToArray sends all requests at once. Without it, each would only start when the loop
        // reaches it.
        var asked = _people.Select(p => (p.npc_key, Look: WebApi.Ask("downloadQVRNPCOutfitFor", [new("position", $"{position}"), new("npc_id", $"{p.ID}")]))).ToArray();
        int dressed = 0;
        foreach (var (key, look) in asked)
        {
            yield return Wait.For(look);
            // Opened again after each wait, so that changes made to the save meanwhile aren't
            // overwritten by an old copy.
            var girls = SaveGame.Instance.openJSONQuessas();
            // People without a readable look or without a matching key in the save are skipped and
            // not counted.
            if (StoryPeople.Read(look.Result[0]) is { } worn && girls.jsonQuessasList.Find(g => g.key == key) is { } girl)
            {
                girl.outfit.WearLike(worn);
                SaveGame.Instance.saveJSONQuessas(girls);
                dressed++;
            }
        }

        Interface.Notice(dressed > 0 ? $"Dressed: {dressed}" : "Nobody has a look with this number", dressed > 0 ? Roles.Success : Roles.Failure);
    }
}
