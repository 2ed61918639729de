namespace Tervik.Town.People;

/// <summary>An entity that wants to know when a story moves it about.</summary>
public interface TutorialActionMoveReactor
{
    void TutorialMoveBegin();
    void TutorialMoveEnd();
}
