/*
 * Names the stages of a contest; Upcoming is 0, so a new ListedContest starts with it.
 */
namespace Kobura.Protocol.Social;

public enum ContestState
{
    Upcoming,

    Open,

    Finished,
}
