namespace Kobura.Bench.Topics;

/// <summary>New people at the first start, when all models must be made.</summary>
internal sealed class PeopleFirstStart() : NewPeople(isFirstStart: true);
