using Kobura.Protocol.Social;

namespace Kobura.Protocol.Cards;

public sealed record JSONAccountData
{
    public string id { get; set; } = "";

    public string user_id { get; set; } = "";

    public string user_name { get; set; } = "";

    public string user_name_styled { get; set; } = "";

    public string game_coming { get; set; } = "";

    public string date { get; set; } = "";

    /// <summary>Always empty: the game shows the picture of <see cref="player"/>.</summary>
    public string avatar { get; set; } = "";

    public string theme { get; set; } = "";

    public int level { get; set; }

    /// <summary>Experience since the last level. The next level begins at <see cref="experiences_limit"/>.</summary>
    public int experiences { get; set; }

    public int experiences_limit { get; set; }

    public int admin { get; set; }

    /// <summary>Statistics, one "name = value" on each line.</summary>
    public string bulkInfo { get; set; } = "";

    public TCG_JSONReward bars { get; set; } = new();

    public ListedPlayer? player { get; set; }
}
