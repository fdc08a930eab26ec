namespace Kobura.Bench.Topics;

/// <summary>New people at the very first start, when all has to be made.</summary>
internal sealed class PeopleFirstStart() : NewPeople(isFirstStart: true);
