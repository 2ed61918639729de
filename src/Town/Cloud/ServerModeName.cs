namespace Tervik.Town.Cloud;

/// <summary>What a request wants of the profile server. The names go over the wire.</summary>
public enum ServerModeName : byte { NONE, SAVE, PROFILE, DROP, FILE, CLOUD, GIFT_DEL, GIFT_REQ, GIFT_SEND, POST_GIFT, LIKE, INFO }
