using System.Globalization;
using Kobura.Engine;
using Kobura.Protocol.Creations;
using Kobura.Stage;
using Kobura.Stage.Interface;

namespace Kobura.Game.UserContent;

/// <summary>
/// The server's creations of one kind. A request disables the pressed button until the
/// answer, tells the player about a failure, and calls the given function after a success.
/// </summary>
/// <param name="kind">The server's word for the kind, such as "outfit".</param>
public sealed class CreationLibrary(Screen screen, string kind)
{
    public const int PageSize = 20;

    internal const string NoCopy = "0";

    /// <summary>Loads a page, counted from 0. Returns null after a failure.</summary>
    public async Task<CreationPage?> List(CreationFilter filter, int page)
    {
        var reply = await WebApi.Ask("listCreations",
        [
            new("kind", kind), new("shelf", Text((int)filter.Shelf)), new("order", Text((int)filter.Order)), new("search", filter.Search),
            new("category", filter.Category), new("edition", filter.Edition),
            new("facets", string.Join('&', filter.Facets.Select(static f => $"{f.Name}={f.Word}"))), new("rating", Text(filter.LeastRating)),
            new("page", Text(page)), new("limit", Text(PageSize)),
        ]).ConfigureAwait(false);
        return Records.TryFromJson<CreationPage>(reply.Text);
    }

    /// <summary>The player's own creation with a name, ignoring capitals; null if there is none or the server can't tell.</summary>
    public async Task<ListedCreation?> FindOwn(string name)
    {
        var found = (await List(new CreationFilter(CreationShelf.Own, $"\"{name}\"", CreationOrder.Newest), 0).ConfigureAwait(false))?.Rows;
        return found?.Find(r => r.Name == name) ?? found?.Find(r => r.Name.Equals(name, StringComparison.InvariantCultureIgnoreCase));
    }

    /// <param name="isLooked">Whether the player wants to look at this creation. Otherwise, moderators only get unchecked ones that they have looked
    /// at before.</param>
    public static Task<byte[]?> Fetch(string kind, string id, bool isLooked = false) => Fetch("downloadCreation", kind, id, isLooked);

    public static Task<byte[]?> FetchPicture(string kind, string id, bool isLooked = false) => Fetch("getCreationPicture", kind, id, isLooked);

    public PictureSource PictureOf(ListedCreation creation) =>
        new($"{kind}-{creation.Id}-{creation.Saved.Ticks:x}", () => FetchPicture(kind, Text(creation.Id), isLooked: true));

    /// <param name="picture">A picture file; empty for kinds without one.</param>
    /// <param name="category">The server's word for the category; empty for kinds without categories.</param>
    /// <param name="text">Additional text, whose meaning depends on the kind.</param>
    /// <param name="done">Called with the number of the new creation.</param>
    public void Upload(string name, byte[] data, byte[] picture, string category, string text, Widget pressed, Action<long> done) => screen.Send(
        "uploadCreation", pressed, reply => done(long.TryParse(reply[1], CultureInfo.InvariantCulture, out long id) ? id : 0),
        [
            new("kind", kind), new("name", name), new("data", Convert.ToBase64String(data)),
            new("picture", Convert.ToBase64String(picture)), new("category", category), new("text", text),
        ],
        static status => status == "LIMIT" ? "All places are taken. Delete something to make room." : null);

    public void Download(ListedCreation creation, Widget pressed, Action<byte[]> done) =>
        Send("downloadCreation", creation, pressed, reply => done(FromBase64(reply[1]) ?? []));

    public void Rename(ListedCreation creation, string name, Widget pressed, Action done) => Send("renameCreation", creation, pressed, reply =>
    {
        creation.Name = reply[1];
        done();
    }, new ExtraParam("name", name));

    public void Delete(ListedCreation creation, Widget pressed, Action done) => Send("deleteCreation", creation, pressed, _ => done());

    /// <summary>Asks the moderators to show the creation to others, or hides it from others again.</summary>
    /// <param name="done">Called with whether the creation waits for a moderator although the server has none.</param>
    public void Share(ListedCreation creation, bool on, Widget pressed, Action<bool> done) => Send("shareCreation", creation, pressed, reply =>
    {
        creation.State = Enum.TryParse<CreationState>(reply[1], out var state) ? state : creation.State;
        done(reply[2] == "nobody");
    }, new ExtraParam("on", on ? "1" : "0"));

    /// <param name="rating">Stars, 1 to 5; 0 keeps the present ones.</param>
    /// <param name="category">The server's word for the category; empty keeps the present one.</param>
    /// <param name="isPlain">Whether lists show the creation last.</param>
    /// <param name="done">Called also if the server refuses, as the maker or another moderator may have changed the creation meanwhile.</param>
    public void Decide(ListedCreation creation, bool approve, int rating, string category, bool isPlain, Widget pressed, Action done) => screen.Send(
        "decideCreation", pressed, _ => done(),
        [
            .. FieldsOf(Text(creation.Id)), new("approve", approve ? "1" : "0"), new("rating", Text(rating)), new("category", category),
            new("plain", isPlain ? "1" : "0"), new("saved", Text(creation.Saved.Ticks)),
        ],
        refused: done);

    public void SetTraits(ListedCreation creation, CreationTraits traits, Widget pressed, Action done) => Send("setCreationTraits", creation, pressed, _ =>
    {
        creation.Traits = traits;
        done();
    }, new ExtraParam("traits", Text((int)traits)));

    public void Update(long id, byte[] data, byte[] picture, Widget pressed, Action done) => screen.Send(
        "updateCreation", pressed, _ => done(), [.. FieldsOf(Text(id)), new("data", Convert.ToBase64String(data)), new("picture", Convert.ToBase64String(picture))]);

    /// <summary>Loads all pictures of a creation, the newest first.</summary>
    public void ShowPictures(ListedCreation creation, Widget pressed, Action<IReadOnlyList<byte[]>> done) =>
        Send("getCreationPictures", creation, pressed, reply => done([.. reply.Fields.Skip(1).Select(FromBase64).OfType<byte[]>()]));

    /// <param name="index">Number of the picture, from 0 for the newest.</param>
    public void DeletePicture(ListedCreation creation, int index, Widget pressed, Action done) =>
        Send("deleteCreationPicture", creation, pressed, _ => done(), new ExtraParam("index", Text(index)));

    public void SetPicture(ListedCreation creation, byte[] picture, Widget pressed, Action done) =>
        Send("setCreationPicture", creation, pressed, _ => done(), new ExtraParam("picture", Convert.ToBase64String(picture)));

    public void Like(ListedCreation creation, Widget pressed, Action done) => Send("likeCreation", creation, pressed, reply =>
    {
        creation.IsLiked = reply[1] == "1";
        creation.Likes += creation.IsLiked ? 1 : -1;
        done();
    });

    public void Favour(ListedCreation creation, Widget pressed, Action done) => Send("favouriteCreation", creation, pressed, reply =>
    {
        creation.IsFavourite = reply[1] == "1";
        done();
    });

    public void Report(string id, Widget pressed) => screen.Interface.Ask(
        "Report it?", "Tell the moderators if it hurts somebody or breaks the rules.", "Report",
        () => screen.Send("reportCreation", pressed, _ => screen.Interface.Notice("Thank you. The moderators will look at it.", Roles.Success), FieldsOf(id)),
        "Cancel");

    /// <summary>Shows the code by which friends can open a hidden creation. If there is none, the server makes one.</summary>
    public void ShowCode(long id, string hint, Widget pressed, Action? closed = null) => screen.Send(
        "getCreationCode", pressed, reply => screen.Interface.Open<CreationCodeDialog>(d =>
        {
            (d.Code, d.Hint, d.Closed) = (reply[1], hint, closed);
            d.TakeBack = (button, done) => d.Send("shareCreation", button, _ => done(), [.. FieldsOf(Text(id)), new("on", "0")]);
        }), FieldsOf(Text(id)));

    /// <summary>Finds a friend's creation by its code. Calls <paramref name="done"/> with its number, name and maker.</summary>
    public void Open(string code, Widget pressed, Action<string, string, string> done) => screen.Send(
        "openCreationCode", pressed, reply => done(reply[1], reply[2], reply[3]), [new("kind", kind), new("code", code)],
        static status => status == "NOT_FOUND" ? "Code does not exist" : null);

    private void Send(string func, ListedCreation creation, Widget pressed, Action<ApiReply> done, params ExtraParam[] fields) =>
        screen.Send(func, pressed, done, [.. FieldsOf(Text(creation.Id)), .. fields]);

    private ExtraParam[] FieldsOf(string id) => [new("kind", kind), new("id", id)];

    private static async Task<byte[]?> Fetch(string func, string kind, string id, bool isLooked)
    {
        var reply = await WebApi.Ask(func, [new("kind", kind), new("id", id), new("known", isLooked ? "" : NoCopy)]).ConfigureAwait(false);
        return reply.IsOk ? FromBase64(reply[1]) : null;
    }

    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    private static byte[]? FromBase64(string text)
    {
        byte[] bytes = new byte[text.Length];
        return Convert.TryFromBase64String(text, bytes, out int length) ? bytes[..length] : null;
    }
}
