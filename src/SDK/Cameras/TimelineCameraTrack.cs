namespace Tervik.SDK.Cameras;

/// <summary>Leads the town's camera through a scripted scene, to where other cameras are placed.</summary>
public sealed class TimelineCameraTrack : TimelineTrack<TimelineCameraAsset>;
