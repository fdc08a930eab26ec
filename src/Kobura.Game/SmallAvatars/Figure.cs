/*
 * Gives typed access to the small avatar's numbers in the logged-in user's profile, and works out
 * which gifts are ready. Refresh asks the server and ApplyNumbers writes the reply into the
 * profile's fields by name. OnFrame notices a change of profile and renews ReadyGifts twice a
 * second. The clocks in the profile are seconds counted from _arrivalTime, so new numbers and a
 * new arrival time belong together.
 */
using System.Globalization;
using System.Reflection;
using System.Text.Json;
using Kobura.Engine;
using Kobura.Protocol.SmallAvatars;
using Kobura.Stage;

namespace Kobura.Game.SmallAvatars;

/// <summary>Gold, gems, level and gifts of the player's small avatar, as the server last sent them.</summary>
public sealed class Figure : WorldSystem
{
    private const float GiftCheckSeconds = 0.5f;

    private double _arrivalTime;

    private BasicUser? _profile;
    private float _secondsUntilGiftCheck;

    public event Action? Changed;

    public bool IsLoaded => AllStaticMemberVariable.basicUser is { vw_level.Length: > 0 };

    /// <summary>
    /// At least 1, even without a profile.
    /// </summary>
    public static int Level => Math.Max(1, (int)Number("vw_level"));

    public static int Gold => (int)Number("vw_gold");

    public static int Gems => (int)Number("vw_gem");

    /// <summary>A field of the profile; empty without a profile or such a field.</summary>
    public static string Text(string field) =>
        AllStaticMemberVariable.basicUser is { } user ? Convert.ToString(Field(field)?.GetValue(user), CultureInfo.InvariantCulture) ?? "" : "";

    /// <summary>
    /// A missing field, empty text or anything but a whole number gives 0.
    /// </summary>
    public static long Number(string field) => long.TryParse(Text(field), CultureInfo.InvariantCulture, out long number) ? number : 0;

    /// <summary>
    /// Rounds up, so that 0 appears only once the time is really over: a clock of 90 read 30.4 s
    /// after arrival leaves 59.6, shown as 60.
    /// </summary>
    public int SecondsLeft(string clock) => Math.Max(0, (int)Math.Ceiling(Number(clock) - (World.Time.RealNow - _arrivalTime)));

    public IReadOnlyList<GiftKind> ReadyGifts { get; private set; } = [];

    public void Refresh(Component owner, Action<bool>? done = null)
    {
        var user = AllStaticMemberVariable.basicUser;
        WebApi.Ask(owner, "getImportantValues", null, reply =>
        {
            // Another account may have logged in meanwhile.
            bool came = user is not null && user == AllStaticMemberVariable.basicUser && ApplyNumbers(user, reply.Text);
            done?.Invoke(came);
        });
    }

    protected override void OnFrame(float seconds)
    {
        if (_profile != AllStaticMemberVariable.basicUser)
        {
            (_profile, _arrivalTime) = (AllStaticMemberVariable.basicUser, World.Time.RealNow);
            // Makes the gift check below run in this same frame, so gifts of the former profile do
            // not linger.
            _secondsUntilGiftCheck = 0f;
            Changed?.Invoke();
        }

        _secondsUntilGiftCheck -= World.Time.RealDelta;
        if (_secondsUntilGiftCheck <= 0f)
        {
            _secondsUntilGiftCheck = GiftCheckSeconds;
            // An absent clock reads as 0 and would look like a ready gift, hence the test for a
            // loaded profile.
            ReadyGifts = IsLoaded ? [.. GiftKind.All.Where(g => SecondsLeft(g.Field) == 0)] : [];
        }
    }

    private bool ApplyNumbers(BasicUser user, string json)
    {
        try
        {
            using var told = JsonDocument.Parse(json);
            foreach (var value in told.RootElement.EnumerateObject())
            {
                if (Field(value.Name) is { } field)
                {
                    field.SetValue(user, value.Value.Deserialize(field.FieldType));
                }
            }
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
        {
            // Unreadable JSON, or a value that does not fit its field, counts as failure: the
            // clocks keep their old starting time and Changed is not raised.
            return false;
        }

        (_arrivalTime, _secondsUntilGiftCheck) = (World.Time.RealNow, 0f);
        Changed?.Invoke();
        return true;
    }

    /// <summary>
    /// Finds public fields by exact name, including case. Names in a reply without such a field are
    /// skipped.
    /// </summary>
    private static FieldInfo? Field(string name) => typeof(BasicUser).GetField(name);
}
