/*
 * Holds a page of range challenges as RangeChallenges reads it from the server's JSON. The fields
 * carry no name mapping, so renaming one breaks its match with the JSON key.
 */
namespace Kobura.Game.Combat;

/// <summary>A challenge of the paint range, as the server describes it.</summary>
public sealed class RangeChallenge
{
    public int id;
    public string challenge_name = "";
    public string challenge_description = "";
    public string difficulty = "";
    public string experience_reward = "";
    public string scenario = "A";
    public string destroyable_type = "";
}

public sealed class RangeChallengePage
{
    public string nextScenarioIn = "";

    public string currentScenario = "";

    public int total;
    public List<RangeChallenge> jsonSRangeChallenges = [];
}
