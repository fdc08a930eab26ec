/*
 * Guards the static variables that the whole game shares, which would otherwise carry values from
 * one game into the next. Reflection collects the writable public static fields of the types
 * marked with GameStateHolderAttribute, and a text snapshot of them is compared before and after a
 * second GameFixture is made. The other tests check values worked out from that state: names and
 * addresses that follow GAME, and settings that follow basicUser.
 */
using System.Reflection;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Xunit;
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.GameTests.Foundation;

public sealed class GlobalStateTests : IDisposable
{
    private readonly GameFixture _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_new_game_has_the_start_values_of_every_holder_again()
    {
        string[] before = Snapshot();
        // Setting the bool fields in bulk means that a new flag in a marked type is tested without
        // a change here. The lines below add a number, a rune and a list entry by hand.
        foreach (var field in Fields().Where(static f => f.FieldType == typeof(bool)))
        {
            field.SetValue(null, true);
        }

        PLAYER_LOYALTY = 50;
        Runes.Set(7, true);
        eggPets.Add(new BasicUser.EggPet());
        // Making the fixture is what resets the state, so the snapshot must be taken after this
        // line and while the fixture still lives.
        using var second = new GameFixture();
        Assert.Equal(before, Snapshot());
        Assert.False(Runes.Has(7));
        Assert.Equal((GAME_SET.QZ, 3f), (GAME, STATIC_SPEED_AI_IS_FOLLOWING));
    }

    [Theory]
    [InlineData(GAME_SET.YH_AMAZON, false, "android", SCENE_NAME_START_SCREEN, URL_YH)]
    [InlineData(GAME_SET.QEV_AMAZON, true, "android (fire)", SCENE_NAME_START_SCREEN_QEV, URL_QEV)]
    [InlineData(GAME_SET.TEST, false, "android", SCENE_NAME_START_SCREEN, URL)]
    [InlineData(GAME_SET.QZ, false, "android", SCENE_NAME_START_SCREEN, URL_QZ)]
    public void The_edition_decides_names_and_addresses(GAME_SET edition, bool store, string os, string start, string path)
    {
        GAME = edition;
        Assert.Equal((store, os, start), (DEPLOY_FOR_AMAZON, getOSVersion(), GET_SCENE_NAME_START_SCREEN()));
        Assert.Equal("http://127.0.0.1" + path, CALL_URL());
    }

    [Fact]
    public void Server_settings_fall_back_to_built_in_values()
    {
        Assert.Equal(9, AllStaticMemberVariable.AISettings.PRICE_LIMIT());
        // The name occurs twice on purpose: the first entry wins, so the result is 20 and not 30.
        // Without settings from the server the price limit was 9.
        basicUser = new BasicUser { aiSettings = [new() { name = "PRICE_LIMIT", value = 20 }, new() { name = "PRICE_LIMIT", value = 30 }] };
        Assert.Equal(20, AllStaticMemberVariable.AISettings.PRICE_LIMIT());
    }

    /// <summary>
    /// Constants and readonly fields are left out, since a reset cannot assign them anew.
    /// </summary>
    private static IEnumerable<FieldInfo> Fields() => GameCode.Marked<GameStateHolderAttribute>().Cast<Type>()
        .SelectMany(static t => t.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly))
        .Where(static f => !f.IsLiteral && !f.IsInitOnly);

    /// <summary>
    /// A collection is written as its count, because its own text would be the same whether empty
    /// or full. An added egg pet thus turns 0 into 1 and shows up in the comparison.
    /// </summary>
    private static string[] Snapshot() =>
        [.. Fields().Select(static f => $"{f.DeclaringType!.Name}.{f.Name} = {(f.GetValue(null) is System.Collections.ICollection c ? c.Count : f.GetValue(null))}")];
}
