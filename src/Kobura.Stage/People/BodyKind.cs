/*
 * Tells apart the people a body can stand for.
 */
namespace Kobura.Stage.People;

public enum BodyKind
{
    Girl,
    Boy,
    Teacher,
}
