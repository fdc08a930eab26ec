using Kobura.Engine;
using Kobura.Game.Accounts;
using Kobura.Game.Story;
using Kobura.Stage;
using Kobura.Stage.Saves;
using Kobura.Stage.Things;
using static Kobura.Stage.AllStaticMemberVariable;

namespace Kobura.Game.Rides;

/// <summary>Dragons are earned by finding all eggs of their colour. Only edition QZ asks for that.</summary>
internal static class DragonEggs
{
    private static List<string> Earned => SaveGame.Instance.newJSON.jsonPossession.earnedDragons;

    /// <param name="kind">Such as "Gold".</param>
    public static bool Has(string kind) => Earned.Exists(e => EarnedMark.WhatOf(e) == kind && EarnedMark.IsOurs(e)) || kind switch
    {
        "Black" => DRAGONS.dragon_black,
        "Blue" => DRAGONS.dragon_blue,
        "Gold" => DRAGONS.dragon_gold,
        "Green" => DRAGONS.dragon_green,
        "Red" => DRAGONS.dragon_red,
        "Purple" => DRAGONS.dragon_purple,
        _ => false,
    };

    /// <summary>Why the player can't call a dragon of that colour; empty if they can.</summary>
    public static string WhyNot(RideCoat coat) =>
        !BUILD_QUESSA_QZ ? ""
        : !RideCoat.All.Any(c => c.Ride == coat.Ride && Has(c.Title)) ? "Find all dragon eggs of one colour in the school town to call a dragon"
        : !Has(coat.Title) ? $"Find all dragon eggs in the school town: {TranslationManager.Instance.Say(coat.Title)}"
        : coat.Title == "Blue" && !Has("Black") ? "Find all black dragon eggs in the school town first"
        : "";

    /// <summary>The player has found all of a colour. If the server is gone just then, it hears of it later.</summary>
    public static void Earn(Component owner, string kind)
    {
        Earned.Add(EarnedMark.Of(kind));
        QuestManager.Instance.saveStoryModeProgress();
        TellServer(owner, isNew: true);
    }

    /// <summary>Tells the server of dragons that it doesn't know yet. Call it when it is known who plays.</summary>
    /// <param name="owner">Who asks.</param>
    /// <param name="isNew">The player has just earned one, and reads if the server can't be told yet.</param>
    public static void TellServer(Component owner, bool isNew = false)
    {
        foreach (string earned in Earned.Distinct().Where(EarnedMark.IsOurs).ToArray())
        {
            string kind = EarnedMark.WhatOf(earned);
            WebApi.Ask(owner, "unlockDragon", [new("dragonKind", kind)], reply =>
            {
                if (reply.IsOk && Earned.RemoveAll(e => e == earned) > 0)
                {
                    Own(kind);
                    SaveGame.Instance.autoSaveReturn();
                    owner.World.Interface.Notice("Dragon has been added to your Account", Engine.Roles.Success);
                }
                else if (!reply.IsOk && isNew)
                {
                    isNew = false;
                    owner.World.Interface.Notice("The dragon is yours. Your account gets it as soon as the server answers again");
                }
            });
        }
    }

    private static void Own(string kind)
    {
        switch (kind)
        {
            case "Black": DRAGONS.dragon_black = true; break;
            case "Blue": DRAGONS.dragon_blue = true; break;
            case "Gold": DRAGONS.dragon_gold = true; break;
            case "Green": DRAGONS.dragon_green = true; break;
            case "Red": DRAGONS.dragon_red = true; break;
            case "Purple": DRAGONS.dragon_purple = true; break;
        }
    }
}
