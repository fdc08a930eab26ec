using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.RegularExpressions;
using Kobura.Protocol;
using Kobura.Protocol.Building;
using Kobura.Protocol.Cards;
using Kobura.Protocol.Creations;
using Kobura.Protocol.Mysteries;
using Kobura.Protocol.Rooms;
using Kobura.Server.Cards;
using Kobura.Server.Creations;
using Kobura.Server.Data;
using Kobura.Server.Economy;
using Kobura.Server.Lands;
using Kobura.Server.Mysteries;
using Kobura.Server.Pets;
using Kobura.Server.Range;
using Kobura.Server.Social.Contests;
using Kobura.Server.Web;
using Microsoft.AspNetCore.Http;
using Microsoft.EntityFrameworkCore;
using Microsoft.EntityFrameworkCore.Metadata;
using Microsoft.Extensions.DependencyInjection;
using Xunit;

namespace Kobura.ServerTests.Web;

/// <summary>Asks for each web action that there is, with each of its fields spoilt in each way, as a changed game might.</summary>
public sealed partial class SpoiltFormTests(WebFixture web) : IClassFixture<WebFixture>
{
    private const string Missing = "(missing)";

    private const int AtOnce = 8;

    /// <summary>Stands before the kind of a record, for the number of the one that the asking player has.</summary>
    private const string Own = "(own) ";

    /// <summary>By which others find those of a player's things that have no number.</summary>
    private const string Key = "key";

    /// <summary>Begins the battle at cards that somebody has asked for.</summary>
    private const string Answer = "acceptPVP";

    private static readonly string Picture = new RecipePicture("star", "27365E F9D65C").Paint().Split(',')[1];

    private static readonly string[] Records =
    [
        "{}", "[]", "null", "[null]", "[[]]", """{"a":1e999}""", """[{"Id":-1,"id":"x"}]""", "\"\"", """["\uD800"]""", """{"Id":"\uD800"}""",
    ];

    private static readonly string[] Spoilt =
    [
        Missing, "", " ", "null", "\0", "-1", "0", "99999999999999999999", "9223372036854775807", "2147483647", "-2147483648", "1e39", "NaN", "∞",
            "-Infinity", "†", "A†B", "😀",
        new string('x', 300_000), new string('9', 190), .. Records, .. Records.Select(Base64),
    ];

    /// <summary>What actions want in a field, where no refusal tells it; behind the name of one of them, what that one wants.</summary>
    private static readonly Dictionary<string, string> Known = new()
    {
        ["kind"] = "photo", ["data"] = Picture, ["picture"] = Picture, ["avatar"] = Picture, ["avatarbase64"] = Picture, ["base64_preview"] = Picture,
        ["equipment"] = Base64("{}"), ["user_sex"] = "male", ["opponentKey"] = "Kimi_Nakano", ["newTheme"] = "Green", ["rewardType"] = "GOLD", ["recovery"] =
            "Love", ["name_colors"] = "#FF0000 #00FF00 #0000FF",
        ["fashionID"] = $"{Contest.Open.Id}", ["content"] = CubeText.Write([new DocumentEntry(1, 0, [1])]), ["skill"] = "SPRINT", ["item"] = "SPRINT",
        ["key"] = "SPRINT", ["optionItem"] = "INVENTORY_CAPACITY", ["user_action"] = "HUG", ["tradeSTATUS"] = "TRADE_ACCEPTED",
        ["id"] = Own + nameof(Creation), ["player"] = Own + nameof(Player), ["toggleCardId"] = Own + nameof(OwnedCard), ["tradeId"] = Own + nameof(CardTrade),
        ["battlekey"] = Own + Key, ["petid"] = Own + nameof(HatchedPet), ["eggId"] = Own + nameof(Egg), ["voxel_map_id"] = Own + nameof(Land),
        ["getOutfitSave outfitID"] = Own + nameof(ContestEntry), ["typeOfUpdate"] = "LOVE", ["dragonKind"] = "Black", ["rune"] = RuneTask.Of("QZ")[0].Code,
        ["gloryType"] = "EXPERIENCE", ["experienceAmount"] = "50", ["alternative_outfit_id"] = "2", ["material"] = "", ["facets"] = "",
        ["challenge_type"] = "Sniping", ["scenario"] = RangeChallenge.ScenarioOf(DateTime.UtcNow),
        ["changePosOFNPCs id"] = Own + nameof(StoryOutfit), ["updateOutfitName id"] = Own + nameof(StoryOutfit),
        ["deleteFromNPCCharacters id"] = Own + nameof(StoryOutfit), ["updateNPCCustomizationEntry id"] = Own + nameof(StoryWardrobe),
        ["inputFieldNPCName"] = "", ["deleteExtra_QVR_NPCs_Showcase id"] = Own + nameof(ShowcaseSet),
        ["delete_QVR_NPCs_Showcase id"] = Own + nameof(ShowcasePerson), ["update_QVR_NPCs_Showcase id"] = "0",
        [Unheard.Account] = "", [Unheard.Request] = "", ["npcId"] = $"{MysteryCast.All[0].Number}", ["npc_key"] = MysteryCast.All[0].Key,
    };

    /// <summary>What stands in the records that each player gets, where any text or number isn't enough.</summary>
    private static readonly Dictionary<string, object> Kept = new()
    {
        ["Creation.Kind"] = Known["kind"], ["Creation.Edition"] = "QZ", ["Creation.State"] = CreationState.HandedIn,
        ["CreationContent.Data"] = Picture, ["CreationContent.Picture"] = Picture,
        ["OwnedCard.Card"] = CardDesign.All[0].Key, ["CardTrade.OpenerCard"] = CardDesign.All[0].Key, ["CardTrade.Status"] = TradeStatuse.TRADE_IN_PROGRESS,
        ["Land.Content"] = Known["content"], ["Avatar.Picture"] = Picture, ["ContestEntry.ContestId"] = Contest.Open.Id, ["ContestEntry.Look"] = "{}",
    };

    /// <summary>Records that belong to nobody; those who run the server change them.</summary>
    private static readonly Type[] OfStory = [typeof(StoryOutfit), typeof(StoryWardrobe), typeof(ShowcaseSet), typeof(ShowcasePerson)];

    /// <summary>What may stand in the other fields meanwhile, so that an action gets further.</summary>
    private static readonly string[] Plausible =
    [
        "1", "1", "0", "2", "True", "OK", "female", "star", "photo", "texture", "world", "cast", "handmade", "pose", "Hello", Picture, .. Records[..2],
            .. Records[..2].Select(Base64),
    ];

    [Fact]
    public async Task No_form_makes_the_server_fail_or_changes_what_is_others()
    {
        await web.Restart(static o => o.AccountsPerHour = int.MaxValue);
        long other = (await web.Profile(await web.NewPlayer())).GetProperty("accountNumber").GetInt64();
        var ids = await GiveAll(other);
        var before = await Belongings(other);
        string[] spoilt = [.. Spoilt, .. ids.Values.Distinct()];
        var faults = new List<string>();
        var actions = web.Server.Services.GetRequiredService<WebActions>();
        foreach (string func in actions.Names.Order())
        {
            string role = actions.Find(func)!.Who >= Who.Moderator ? "Admin" : "";
            var random = new Random(1);
            string device = "";
            Dictionary<string, string> own = [];
            var usual = Known.Where(k => !k.Key.Contains(' ') || k.Key.StartsWith(func + " ", StringComparison.Ordinal)).OrderBy(static k => k.Key.Contains(' '))
                .GroupBy(static k => k.Key.Split(' ')[^1]).ToDictionary(static g => g.Key, static g => g.Last().Value);
            var fields = await Settle();
            await SendAtOnce();
            foreach (string field in fields.Except(["func", "user_phone_id"]).ToList())
            {
                foreach (string value in spoilt)
                {
                    await Try(f => f == field ? value : random.Next(3) == 0 ? Any() : usual.GetValueOrDefault(f, "1"));
                }
            }

            var after = await Belongings(other);
            if (role.Length == 0 && func != Answer)
            {
                faults.AddRange(before.Where(b => after.GetValueOrDefault(b.Key) != b.Value)
                    .Select(b => $"{func}: {b.Key} was {b.Value}, is {after.GetValueOrDefault(b.Key)}"));
            }

            before = after;

            string Any() => random.Next(6) switch
            {
                0 => ids.Values.ElementAt(random.Next(ids.Count)),
                1 or 2 => own.Values.ElementAt(random.Next(own.Count)),
                _ => Plausible[random.Next(Plausible.Length)],
            };

            // A click that comes often, also from somebody else who wants the same.
            async Task SendAtOnce()
            {
                string rival = await web.NewPlayer();
                await web.Change(rival, p => p.Role = role);
                var replies = await Task.WhenAll(Enumerable.Range(0, AtOnce).Select(i => Task.Run(() => web.Send(new SpoiltForm(field =>
                    field == "func" ? func
                    : field == "user_phone_id" ? i % 3 == 0 ? rival : device
                    : usual.GetValueOrDefault(field, "1") is var value && value.StartsWith(Own, StringComparison.Ordinal) ? own[value[Own.Length..]]
                    : value)))));
                if (replies.Any(static r => r.Status != StatusCodes.Status200OK))
                {
                    faults.Add($"{func}: {AtOnce} at once");
                }
            }

            // Learns from the refusals what the action wants.
            async Task<HashSet<string>> Settle()
            {
                for (int i = 0; ; i++)
                {
                    var (asked, reply) = await Try(f => usual.GetValueOrDefault(f, "1"));
                    var wanted = Wanted().Match(reply);
                    string field = wanted.Groups["field"].Value;
                    if (!wanted.Success || i > 20)
                    {
                        for (int n = 0; n < 20; n++)
                        {
                            asked.UnionWith((await Try(_ => Any())).Asked);
                        }

                        return asked;
                    }

                    usual[field] = wanted.Groups["least"].Success ? wanted.Groups["least"].Value : Base64("{}");
                }
            }

            async Task<(HashSet<string> Asked, string Reply)> Try(Func<string, string> valueOf)
            {
                if (device.Length == 0 || random.Next(200) == 0)
                {
                    device = await web.NewPlayer();
                    await web.Change(device, p => (p.Role, p.Loyalty, p.Points, p.Gold, p.Gems, p.Spins) = (role, 10_000, 10_000, 10_000, 10_000, 10));
                    own = await GiveAll((await web.Profile(device)).GetProperty("accountNumber").GetInt64());
                }

                string sent = "";
                var form = new SpoiltForm(field =>
                {
                    string value = field == "func" ? func : field == "user_phone_id" ? device : valueOf(field);
                    value = value.StartsWith(Own, StringComparison.Ordinal) ? own[value[Own.Length..]] : value;
                    sent += field is "func" or "user_phone_id" ? "" : $" {field}={value[..Math.Min(value.Length, 60)]}";
                    return value == Missing ? null : value;
                });
                var (status, reply) = await web.Send(form);
                if (status != StatusCodes.Status200OK)
                {
                    faults.Add($"{func}:{sent}");
                }

                return ([.. form.Keys], reply);
            }
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults.GroupBy(static f => f.Split(':')[0]).SelectMany(static g => g.Take(3)).Take(60)));
    }

    private static string Base64(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    [GeneratedRegex("^FAIL†The field (?<field>[^ ]+) (must be a number from (?<least>[-0-9]+)|can't be read)")]
    private static partial Regex Wanted();

    /// <summary>Gives a player one of everything that players can have, and returns the numbers and names by which it is known.</summary>
    private async Task<Dictionary<string, string>> GiveAll(long player)
    {
        await using var scope = web.Server.Services.CreateAsyncScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
        var made = new Dictionary<IEntityType, object> { [db.Model.FindEntityType(typeof(Player))!] = await db.Players.SingleAsync(p => p.Id == player) };
        var owned = db.Model.GetEntityTypes().Where(static t => Owners(t).Any() || Whole(t) is not null || OfStory.Contains(t.ClrType)).ToList();
        var left = owned.Union(owned.SelectMany(static t => t.GetForeignKeys()).Select(static k => k.PrincipalEntityType)).Except(made.Keys).ToList();
        while (left.Find(t => t.GetForeignKeys().All(k => made.ContainsKey(k.PrincipalEntityType))) is { } type)
        {
            left.Remove(type);
            object record = made[type] = Activator.CreateInstance(type.ClrType)!;
            foreach (var property in type.GetProperties().Where(static p => p.PropertyInfo?.SetMethod is not null))
            {
                var key = property.GetContainingForeignKeys().FirstOrDefault();
                object? value = key is not null ? key.PrincipalKey.Properties[0].PropertyInfo!.GetValue(made[key.PrincipalEntityType])
                    : Kept.TryGetValue($"{type.ClrType.Name}.{property.Name}", out object? kept) ? kept
                    : property.ClrType == typeof(string) ? property.IsKey() || property.IsIndex() ? $"THEIRS{player}" : ""
                    : property.ClrType == typeof(DateTime) ? DateTime.UtcNow
                    : property.Name is "IsApproved" or "IsForTrade" ? true
                    : property.ClrType == typeof(int) && !property.IsKey() ? 1
                    : null;
                if (value is not null)
                {
                    property.PropertyInfo!.SetValue(record, value);
                }
            }

            db.Add(record);
            await db.SaveChangesAsync();
        }

        Assert.Empty(left);
        var ids = made.ToDictionary(static m => m.Key.ClrType.Name, static m =>
            Convert.ToString(m.Key.FindPrimaryKey()!.Properties[0].PropertyInfo!.GetValue(m.Value), CultureInfo.InvariantCulture)!);
        ids.Add(Key, $"THEIRS{player}");
        return ids;
    }

    /// <summary>All that is kept about a player.</summary>
    private async Task<Dictionary<string, string>> Belongings(long player)
    {
        await using var scope = web.Server.Services.CreateAsyncScope();
        var db = scope.ServiceProvider.GetRequiredService<KoburaDb>();
        var all = new Dictionary<string, string>();
        var keys = new HashSet<(IEntityType?, object?)>();
        foreach (var type in db.Model.GetEntityTypes().OrderBy(static t => Whole(t) is not null))
        {
            var owners = type.ClrType == typeof(Player) ? type.FindPrimaryKey()!.Properties : [.. Owners(type)];
            var part = Whole(type);
            var rows = (IQueryable<object>)typeof(DbContext).GetMethod(nameof(DbContext.Set), [])!.MakeGenericMethod(type.ClrType).Invoke(db, null)!;
            foreach (object row in (await rows.AsNoTracking().ToListAsync()).Where(r =>
                part is null ? owners.Any(o => player.Equals(o.PropertyInfo!.GetValue(r)))
                    : keys.Contains((part.PrincipalEntityType, part.Properties[0].PropertyInfo!.GetValue(r)))))
            {
                keys.Add((type, type.FindPrimaryKey()!.Properties[0].PropertyInfo?.GetValue(row)));
                string Of(IEnumerable<IProperty> properties) =>
                    string.Join(' ', properties.Where(static p => p.PropertyInfo is not null).Select(p => $"{p.Name}={p.PropertyInfo!.GetValue(row)}"));
                all.Add($"{type.ClrType.Name} {Of(type.FindPrimaryKey()!.Properties)}", Of(type.GetProperties()));
            }
        }

        return all;
    }

    private static IEnumerable<IProperty> Owners(IEntityType type) =>
        type.GetForeignKeys().Where(static k => k.PrincipalEntityType.ClrType == typeof(Player)).Select(static k => k.Properties[0]);

    /// <summary>Where a record that names no player belongs to one of a player's, such as the content of a creation.</summary>
    private static IForeignKey? Whole(IEntityType type) =>
        Owners(type).Any() ? null : type.GetForeignKeys().FirstOrDefault(static k => Owners(k.PrincipalEntityType).Any());
}
