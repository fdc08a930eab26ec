/*
 * Adds the tools for another player's thing, which replace the usual save buttons while the bench
 * has a ClonedFrom. UploadClone runs as a routine: it checks the name and the thing, looks for an
 * own upload of that name, takes a picture and then uploads all of it. The upload button is off
 * from the first online step, so the early exits after it have to turn it on again.
 */
using System.Globalization;
using System.Text;
using Kobura.Engine;
using Kobura.Game.UserContent;
using Kobura.Protocol.Looks;
using Kobura.Stage.Audio;

namespace Kobura.Game.Customization.Handmade;

// Fits another player's thing to the avatar and uploads it with its new places.
public sealed partial class WorkbenchScreen
{
    private readonly TextField _cloneName = new("Name") { Name = "clone-name", MostLetters = 60, Grow = 1f };
    private readonly Button _uploadClone = new("", null, Roles.Primary, "upload") { Name = "upload-clone", Tip = "Upload it with these places" };

    private bool IsClone => Bench.ClonedFrom is not null;

    private Column CloneTools()
    {
        _uploadClone.Clicked = () =>
        {
            Editing.Settle();
            StartRoutine(UploadClone());
        };
        return new Column
        {
            Gap = 8f,
            Children =
            {
                new Label($"#{Bench.ClonedFrom!.Id}  {Bench.ClonedFrom.Owner}", Roles.Caption) { Name = "cloned-from", Verbatim = true, Wrap = false },
                new Row { Gap = 6f, Children = { _cloneName, _uploadClone } },
            },
        };
    }

    private IEnumerable<Wait> UploadClone()
    {
        var from = Bench.ClonedFrom!;
        // An empty or blank field means the name of the original.
        string name = _cloneName.Text.Trim() is { Length: > 0 } typed ? typed : from.Name;
        // A new wrapper holds the parts and the chosen way under the new name, so the bench's own
        // thing keeps its name and ways.
        var thing = new HandmadeThing { item = Bench.Thing.item, combinations = [new() { file = $"{name}{HandmadeThing.Dagger}{name}", mappings = _way?.mappings ?? [] }] };
        // Reading the thing back from its own JSON applies the rules for loading before anything
        // is sent. Without a chosen way the list of places is empty.
        if (!HandmadeThing.IsName(name) || HandmadeThing.Read(thing.ToJson()) is null)
        {
            Interface.Notice(HandmadeThing.IsName(name)
                ? $"\"{name}\" has no place where it is worn, or a part too far away"
                : "This can't be a name, or there is one already", Roles.Failure);
            yield break;
        }

        _uploadClone.Enabled = false;
        var online = new CreationLibrary(this, "handmade");
        var taken = online.FindOwn(name);
        yield return Wait.For(taken);
        // A search that fails doesn't stop the upload, as a name counts as taken when the search
        // succeeds and finds something.
        if (taken is { IsCompletedSuccessfully: true, Result: not null })
        {
            _uploadClone.Enabled = true;
            Interface.Notice("This can't be a name, or there is one already", Roles.Failure);
            yield break;
        }

        Picture? picture = null;
        yield return Wait.Run(World.Get<ThingPortraits>().Take(thing.item, ThingPortraits.ListPicturePixels, ThingPortraits.PlainBackground, it => picture = it));
        if (picture is null)
        {
            _uploadClone.Enabled = true;
            Interface.Notice("The picture could not be taken", Roles.Failure);
            yield break;
        }

        online.Upload(
            name, Encoding.UTF8.GetBytes(thing.ToJson()), ThingPortraits.ToFile(picture),
            from.Category, from.Id.ToString(CultureInfo.InvariantCulture), _uploadClone, _ =>
            {
                // Emptying the field makes a further upload fall back to the original's name.
                AudioManagerArchive.Instance.playAudioSucess();
                (_cloneName.Text, Bench.HasUploadedClone) = ("", true);
                Interface.Notice("Uploaded. Show it to others at \"Find\", \"Yours\".", Roles.Success);
            });
    }
}
