global using Google.Protobuf;
global using Pelico.Sdk.Accounts;
