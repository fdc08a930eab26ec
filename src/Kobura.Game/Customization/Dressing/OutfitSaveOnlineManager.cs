/*
 * Keeps the player's looks on the server as a paged, searchable list with ten looks to a page.
 * Turning a page, a pause in typing, an upload and a change to an entry all end in List, which
 * asks for the current page and hands the reply to ShowReply. Every request goes through WebApi
 * and answers later in a callback, so a callback may find that the page or the search has moved
 * on. The counter _asked settles that: it rises with each new question, and a reply with an older
 * number is dropped.
 */
using System.Globalization;
using System.Text;
using Kobura.Engine;
using Kobura.Game.Foundation;
using Kobura.Game.Interface;
using Kobura.Game.Resources.Saves;

namespace Kobura.Game.Customization.Dressing;

/// <summary>The looks that the server keeps, page by page, with a search. It has a limited number of places.</summary>
public sealed partial class OutfitSaveOnlineManager : SlotPage
{
    private const int PageSize = 10;
    private int _page = 1;
    /// <summary>
    /// Number of the latest question, shared by List and Search. Both raise it, so a new keystroke
    /// also makes the reply to a running List outdated.
    /// </summary>
    private int _asked;

    public OutfitSaveOnlineManager(SideMenu owner)
        : base(owner, "shirt", "Name of this look", "Wear it")
    {
        BuildTools();
        _search.Changed = _ => Owner.StartRoutine(Search());
        _previous.Clicked = () => Turn(_page - 1);
        _next.Clicked = () => Turn(_page + 1);
        // No reply has come yet, so the page counts as empty: with _page at 1 and 0 looks shown,
        // the page buttons start hidden.
        ShowPage(0);
    }

    public override void List()
    {
        int asked = ++_asked;
        Show(new Spinner { Anchor = Engine.Anchor.Center });
        string search = _search.Text.Trim();
        if (search.Length == 0)
        {
            // Asked only without a search. If the request fails, the label keeps its former text.
            Ask("getCustomizationLimit", [], reply => _places.Text = reply.IsOk ? reply[1] + " places" : _places.Text);
        }

        Ask("getAllCustomizations", [new("pagination", _page.ToString(CultureInfo.InvariantCulture)), new("searchName", search)], reply =>
        {
            // Only the reply to the latest question counts.
            if (asked == _asked)
            {
                ShowReply(Records.TryFromJson<JSONCustomizations>(reply.Text), search);
            }
        });
    }

    /// <summary>
    /// Takes the picture first and uploads from its callback, as the picture needs several frames.
    /// The page stays busy across both steps, so each way out has to call SetBusy(false).
    /// </summary>
    protected override void Save(string name)
    {
        SetBusy(true);
        string look = Base64(Records.ToJson(SaveGame.Instance.getKoburasEquipment()));
        Owner.StartRoutine(Portrait.Take(Owner.World, Portrait.Whole, picture =>
        {
            if (picture is null)
            {
                SetBusy(false);
                Tell(false, "The picture could not be taken");
                return;
            }

            string idle = SaveGame.Instance.newJSON.jsonConfig.myIdle.ToString(CultureInfo.InvariantCulture);
            ExtraParam[] fields =
            [
                new("outfit_name", name), new("equipment", look), new("equipment_save", look),
                new("imgbase64", Convert.ToBase64String(picture)), new("idle", idle),
            ];
            Ask("uploadCustomization", fields, reply =>
            {
                SetBusy(false);
                Tell(reply.IsOk, reply.Status switch
                {
                    "OK" => "Successfully uploaded",
                    "LIMIT" => "All places are taken. Delete a look to make room.",
                    _ => Trouble(reply),
                });
                if (reply.IsOk)
                {
                    ClearName();
                    // Goes back to the first page and reloads it through List.
                    Turn(1);
                }
            });
        }));
    }

    protected override void Use(Slot slot)
    {
        SetBusy(true);
        Ask("downloadCustomization", [new("id", slot.Id)], reply =>
        {
            SetBusy(false);
            // Succeeds only if the reply is good and its text decodes and parses as a look.
            // Otherwise the avatar stays as it is and the player gets a message.
            if (reply.IsOk && Records.TryFromJson<EquippedKobura>(Encoding.UTF8.GetString(FromBase64(reply[1]))) is { } worn)
            {
                MenuAvatar.Wear(Owner.World, worn);
                Tell(true, "Loaded");
            }
            else
            {
                Tell(false, Trouble(reply));
            }
        });
    }

    protected override void Rename(Slot slot, string name) => Change("renameOutfitName", [new("id", slot.Id), new("newName", name)]);

    protected override void Delete(Slot slot) => Change("deleteCustomization", [new("id", slot.Id)]);

    /// <summary>
    /// The server's own message comes first; the general text stands in when that message is empty.
    /// </summary>
    private static string Trouble(ApiReply reply) => reply.Message.Length > 0 ? reply.Message : ApiReply.Trouble;

    private static string Base64(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    /// <summary>
    /// Gives an empty array for invalid Base64 instead of throwing. The buffer is large enough
    /// because four characters hold at most three bytes: 8 characters need 6 bytes at most, and the
    /// slice cuts off the rest.
    /// </summary>
    private static byte[] FromBase64(string text)
    {
        byte[] bytes = new byte[text.Length];
        return Convert.TryFromBase64String(text, bytes, out int length) ? bytes[..length] : [];
    }

    private static Slot ToSlot(JSONCustomizations.JSONCustomization entry) =>
        new(entry.ID, entry.OutfitName, new(() => Portrait.Read(entry.ImgPreview)), $"No. {entry.Number}, {entry.Date}");

    private void Ask(string func, ExtraParam[] fields, Action<ApiReply> done) => WebApi.Ask(Owner, func, fields, done);

    /// <summary>
    /// Shared path of Rename and Delete. The list is loaded again after a failure too, so that it
    /// shows what the server really holds.
    /// </summary>
    private void Change(string func, ExtraParam[] fields)
    {
        SetBusy(true);
        Ask(func, fields, reply =>
        {
            SetBusy(false);
            if (!reply.IsOk)
            {
                Tell(false, Trouble(reply));
            }

            List();
        });
    }

    /// <summary>Asks once the player pauses.</summary>
    private IEnumerable<Wait> Search()
    {
        // Each keystroke starts its own routine. If three quick ones take the numbers 5, 6 and 7,
        // only the last still equals _asked after 0.3 seconds and searches.
        int asked = ++_asked;
        yield return Wait.RealSeconds(0.3f);
        if (asked == _asked)
        {
            Turn(1);
        }
    }

    private void Turn(int page)
    {
        // Pages count from 1, so a step back from page 1 stays there.
        _page = Math.Max(1, page);
        List();
    }

    private void ShowReply(JSONCustomizations? reply, string search)
    {
        // A failed reply counts as 0 looks, which disables the button for the next page but leaves
        // the way back from later pages.
        ShowPage(reply?.jsonCustomizations.Count ?? 0);
        if (reply is null)
        {
            Show(BlankState.Failed("Your looks on the server can't be reached.", List));
        }
        else if (reply.jsonCustomizations.Count == 0)
        {
            Show(search.Length > 0
                ? new BlankState("search", "Nothing found", "Try another part of the name.")
                : new BlankState("cloud", "Nothing kept yet", "Looks that you keep online have their place on your server."));
        }
        else
        {
            Show([.. reply.jsonCustomizations.Select(ToSlot)]);
        }
    }

    /// <summary>Offers to turn the page where there may be another one.</summary>
    private void ShowPage(int shown)
    {
        _number.Text = _page.ToString(CultureInfo.InvariantCulture);
        _previous.Enabled = _page > 1;
        // The count here is that of this page, not a total, so a full page is the only hint of
        // more. With exactly 20 looks, page 2 still offers page 3, which then comes up empty.
        _next.Enabled = shown == PageSize;
        _pages.Visible = _page > 1 || shown == PageSize;
    }
}
