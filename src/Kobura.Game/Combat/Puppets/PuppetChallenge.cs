namespace Kobura.Game.Combat;

/// <summary>Something to try with the straw puppets, as the server describes it.</summary>
public sealed class PuppetChallenge
{
    public int id;
    public string challenge_name = "";
    public string challenge_description = "";
    public int difficulty;
    public int gold_coins_reward;
    public int silver_coins_reward;
    public int fk_qev_map_id;
    public string weapon = "";
    public string npc_key = "";
}

/// <summary>All of them.</summary>
public sealed class PuppetChallengeList
{
    public List<PuppetChallenge> jsonQevChallenges = [];
}
