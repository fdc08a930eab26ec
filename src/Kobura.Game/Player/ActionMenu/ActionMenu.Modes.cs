namespace Kobura.Game.Player;

/// <summary>The mode words, and the operations by which other parts of the game enter modes.</summary>
public sealed partial class ActionMenu
{
    public const string
        NONE = "NONE",
        EXAMINE = "EXAMINE",
        UTIL = "UTIL",
        UTIL_MORE_LVL2 = "UTIL_LVL2",
        UTIL_MORE_LVL3 = "UTIL_LVL3",
        UTIL_MORE_LVL4 = "UTIL_LVL4",
        UTIL_MORE_LVL5 = "UTIL_LVL5",
        UTIL_MORE_LVL6 = "UTIL_LVL6",
        UTIL_MORE_LVL7 = "UTIL_LVL7",
        UTIL_MORE_LVL8 = "UTIL_LVL8",
        UTIL_MORE_LVL9 = "UTIL_LVL9",
        UTIL_MORE_LVL10 = "UTIL_LVL10",
        UTIL_MORE_LVL11_VOXEL = "UTIL_LVL11",
        UTIL_MORE_LVL12_FAST = "UTIL_LVL12",
        U_LVL_3_THROW = "UTIL_LVL3_THROW",
        U_LVL_2_FIGHT = "UTIL_LVL2_FIGHT",
        U_LVL_3_ENERGY = "U_LVL_3_ENERGY",
        MORE = "MORE",
        SKILL = "SKILL",
        FLY = "FLY",
        GROW = "GROW",
        POSE = "POSE",
        RIFLE = "RIFLE",
        DRIVE = "DRIVE",
        RIDE_HORSE = "RIDE_HORSE",
        RIDE_CENTIPEDE = "RIDE_CENTIPEDE",
        RIDE_DRAGON = "RIDE_DRAGON";

    /// <summary>The words of interactions between two players: the first for who is asked, the second for who asks.</summary>
    public const string
        HUG_STAGE_1 = "HUG_STAGE_1",
        HUG_STAGE_2 = "HUG_STAGE_2",
        HOLD_HANDS_STAGE_1 = "HOLD_HANDS_STAGE_1",
        HOLD_HANDS_STAGE_2 = "HOLD_HANDS_STAGE_2",
        HIGH_FIVE_STAGE_1 = "HIGH_FIVE_STAGE_1",
        HIGH_FIVE_STAGE_2 = "HIGH_FIVE_STAGE_2",
        SIT_DOWN_STAGE_1 = "SIT_DOWN_STAGE_1",
        SIT_DOWN_STAGE_2 = "SIT_DOWN_STAGE_2",
        GIVE_GIFT_STAGE_1 = "GIVE_GIFT_STAGE_1",
        GIVE_GIFT_STAGE_2 = "GIVE_GIFT_STAGE_2",
        PROPOSAL = "PROPOSAL",
        PROPOSAL_STAGE2 = "PROPOSAL_STAGE2";

    /// <summary>Back to the first page, as when an interaction ends.</summary>
    public void makeDefault() => Enter(NONE);

    public void makeExamine() => Enter(EXAMINE);

    public void makeFight() => Enter(U_LVL_2_FIGHT);

    public void makeEnergyBlast() => Enter(U_LVL_3_ENERGY);

    public void makeUtil11_Voxel() => Enter(UTIL_MORE_LVL11_VOXEL);

    public void makeFly() => Enter(FLY);

    public void makeRifle() => Enter(RIFLE);

    public void makeDrive() => Enter(DRIVE);

    public void makeHorse() => Enter(RIDE_HORSE);

    public void makeCentipede() => Enter(RIDE_CENTIPEDE);

    public void makeDragon() => Enter(RIDE_DRAGON);

    /// <summary>Somebody asks the player for something: refuse or accept.</summary>
    public void makeGameStage1(string VALUE) => Enter("*_STAGE_1", VALUE);

    /// <summary>The player has asked somebody and may take it back.</summary>
    public void makeGameStage2(string VALUE) => Enter("*_STAGE_2", VALUE);

    /// <summary>Shows a page by its key; an unknown key changes nothing. Another mode word may be given to it.</summary>
    public void Enter(string key, string? word = null)
    {
        if (ActionPage.Of(key) is not { } page)
        {
            World.Log.WarnOnce($"The action menu has no page \"{key}\"");
            return;
        }

        Page = word is null ? page : page.For(word);
        if (page.ClosesList)
        {
            CloseList();
        }

        Bar.ShowPage();
    }
}
