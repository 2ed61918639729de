namespace Tervik.Town.Lessons;

/// <summary>What the training window can show. Each is also the name of what plays and the tag of its title.</summary>
public enum TraningAnimationEnum
{
    buyChicken = 0,
    sowFields = 1,
    sowLogic = 2,
    harvest = 3,
    feedChicken = 4,
    collectEgg = 5,
    startBakery = 6,
    moveBuilding = 7,
}
