namespace Kobura.Game.Combat;

/// <summary>A challenge with the straw puppets, as the server describes it.</summary>
public sealed class PuppetChallenge
{
    public string challenge_name = "";
    public string challenge_description = "";
    public int difficulty;
    public string weapon = "";
    public string npc_key = "";
}

public sealed class PuppetChallengeList
{
    public List<PuppetChallenge> jsonQevChallenges = [];
}
