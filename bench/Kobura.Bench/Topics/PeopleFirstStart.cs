namespace Kobura.Bench.Topics;

internal sealed class PeopleFirstStart() : NewPeople(isFirstStart: true);
