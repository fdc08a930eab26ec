/*
 * Shows the list of secrets, which it asks from the server as soon as the screen is built. Load
 * first makes sure of an account profile, then sends the request, and ends with a list, a note
 * that there is nothing yet, or a failure message that can start Load again.
 */
using Kobura.Engine;
using Kobura.Game.Customization.Dressing;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.Accounts;

[Screen("secrets")]
[MenuDoor("Secrets", "key", "What there is to find, and how", Order = 50, Group = MenuGroup.Prizes)]
public sealed partial class SecretsAI : SideMenu
{
    protected override string Title => "Secrets";

    protected override string Icon => "key";

    protected override void OnBuilt() => Load();

    /// <summary>
    /// Cuts off everything up to the first comma: "data:image/png;base64,AAAA" becomes "AAAA".
    /// Without a comma IndexOf gives -1, so the cut starts at 0 and the whole text is kept.
    /// </summary>
    private static Texture? ReadDataUrl(string address) => Portrait.Read(address[(address.IndexOf(',') + 1)..]);

    private void Load()
    {
        _state.Children.Clear();
        _state.Children.Add(new Spinner { Anchor = Anchor.Center });
        AccountProfile.Ensure(this, _ => WebApi.Ask(this, "getYouTubeURL", [new ExtraParam("name", "YOUTUBE_CAPE")], reply =>
        {
            _state.Children.Clear();
            if (Records.TryFromJson<JSONTutorials>(reply.Text) is not { } secrets)
            {
                _state.Children.Add(BlankState.Failed(Load));
                return;
            }

            _list.Show(secrets.jsonTutorials, Entry);
            if (secrets.jsonTutorials.Count == 0)
            {
                _state.Children.Add(new BlankState("key", "No secrets yet", "Come back another day."));
            }
        }));
    }
}
