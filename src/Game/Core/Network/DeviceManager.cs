using System.Net.NetworkInformation;

namespace TobHelper;

/// <summary>Whether the computer has a network at all. Nothing is contacted.</summary>
public static class DeviceManager
{
    public static bool HasInternet() => NetworkInterface.GetIsNetworkAvailable();
}
